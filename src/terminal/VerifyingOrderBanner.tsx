import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { sessionWatch } from '@/core/intentSession';
import { stopsInDoubt } from '@/execution/missingStops/stopsInDoubt';
import { earlierOrderText } from '@/execution/order/earlierOrderText';
import type { IntentKind } from '@/execution/order/priorIntentError';
import {
  usePendingOrderIntent,
  type PendingIntentHandle,
} from '@/execution/order/usePendingOrderIntent';
import { userMessage } from '@/i18n/userMessage';
import { tellTpslWarning } from '@/trade/placing/tellTpslWarning';
import type { TerminalToastSource } from '@/trade/toast/createTerminalToast';
import { floatingBar } from '@/trade/toast/TerminalToast';
import { Touchable } from '@/ui/controls/Touchable';
import { useAction } from '@/ui/controls/useAction';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { spotFailure } from './spot/placing/spotFailure';

interface VerifyingOrderBannerProps {
  toast: TerminalToastSource;
  /** The order did arrive. */
  onFound: () => void;
}

/** For the ticket of perpetuals. */
export const VerifyingOrderBanner = (props: VerifyingOrderBannerProps) => (
  <PendingIntentBanner {...props} kind="Order" intent={usePendingOrderIntent()} />
);

interface PendingIntentBannerProps extends VerifyingOrderBannerProps {
  kind: IntentKind;
  intent: PendingIntentHandle;
}

/** An order of which nobody knows whether it arrived. The user may ask the venue about it. */
export function PendingIntentBanner({ toast, onFound, kind, intent }: PendingIntentBannerProps) {
  const { t } = useTranslation('qel');
  const { pending, recheck } = intent;
  const isToastShown = useStore(toast.store, ({ message }) => message !== null);
  const { run, busy } = useAction(
    async () => {
      const isSameUser = sessionWatch();
      const result = await recheck();
      if (!pending || !result || !isSameUser()) return;
      const text = earlierOrderText(kind, result, t);
      if (result.status === 'error') return toast.say('err', text);
      onFound();
      toast.say('ok', text);
      const { warning } = result;
      if (warning) tellTpslWarning(t, text, warning, stopsInDoubt(pending, result));
    },
    {
      onError(error) {
        const failure = kind === 'Spot' ? spotFailure(error) : error;
        toast.say('err', userMessage(failure, t, t('terminal.orderFailedFallback')));
      },
    },
  );
  if (!pending || isToastShown) return null;

  const action = t(busy ? 'terminal.verifyingOrderChecking' : 'terminal.verifyingOrderRecheck');
  return (
    <Touchable
      role="button"
      aria-label={`${t('terminal.verifyingOrderBanner')} ${action}`}
      aria-disabled={busy}
      disabled={busy}
      onPress={() => void run()}
      style={styles.banner}
    >
      <TextSizeCap value={1}>
        <QText size={13} style={styles.text}>
          {t('terminal.verifyingOrderBanner')}
        </QText>
        <QText size={13} weight="semi" color={busy ? qel.sub : qel.accent} style={styles.action}>
          {action}
        </QText>
      </TextSizeCap>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // Beside the pair's name, and above margin mode and leverage: this may stand for a while.
  banner: {
    ...floatingBar,
    position: 'absolute',
    top: 4,
    left: '46%',
    right: 8,
    gap: 0,
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    paddingHorizontal: 10,
    paddingVertical: 4,
  },
  // With less room than this beside it, a long action takes a line of its own.
  text: { flexGrow: 1, flexShrink: 1, flexBasis: 90 },
  action: { marginLeft: 8 },
});
