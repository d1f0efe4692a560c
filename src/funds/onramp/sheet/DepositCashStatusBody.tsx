import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { copyText } from '@/platform/clipboard';
import { AccentButton } from '@/ui/controls/AccentButton';
import { DarkButton } from '@/ui/controls/DarkButton';
import { Touchable } from '@/ui/controls/Touchable';
import { SheetForm } from '@/ui/frame/SheetForm';
import { useToast } from '@/ui/notices/toast';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { FiatOnrampView } from '../purchase/purchaseView';
import { CancelPurchaseSheet } from './CancelPurchaseSheet';
import { cashBody, cashTitle, isCashSpinning } from './cashStatus';
import { ConsentMemberRow } from './ConsentMemberRow';
import { DEPOSIT_CASH_PROVIDER } from './depositCash';

interface DepositCashStatusBodyProps {
  view: FiatOnrampView;
  onClose: () => void;
  onCheckAgain: () => void;
  onCancelPurchase: () => void;
  onCancelMember: (orderId: string) => void;
  onStartAnother: () => void;
  onTryAgain: () => void;
  onSignedOut: () => void;
}

/** Where a purchase stands, and what can be done about it. */
export function DepositCashStatusBody({
  onCancelPurchase,
  onCancelMember,
  ...panel
}: DepositCashStatusBodyProps) {
  const { t } = useTranslation('qel');
  const { view } = panel;
  const { state } = view;
  /** What the user is asked about: the purchase in front, or the id of another. */
  const [target, setTarget] = useState<'current' | { orderId: string } | null>(null);

  function cancel() {
    setTarget(null);
    if (target === 'current') onCancelPurchase();
    else if (target) onCancelMember(target.orderId);
  }

  return (
    <>
      <SheetForm foot={<Buttons {...panel} onCancel={() => setTarget('current')} />}>
        <QText size={state.kind === 'consent' ? 15 : 17} weight="semi" role="heading">
          {cashTitle(state, t)}
        </QText>
        {isCashSpinning(view) && (
          <ActivityIndicator color={qel.accent} aria-label={t('state.loading')} />
        )}
        {cashBody(view, t).map((paragraph) => (
          <QText key={paragraph} size={13} color={qel.sub} style={styles.body}>
            {paragraph}
          </QText>
        ))}
        {state.kind === 'stalled' && state.contactSupport && (
          <OrderIdRow orderId={state.order.orderId} />
        )}
        {state.kind === 'consent' && (
          <>
            {state.openOrders.map((order) => (
              <ConsentMemberRow
                key={order.orderId}
                order={order}
                onCancel={() => setTarget({ orderId: order.orderId })}
              />
            ))}
            <QText size={12} color={qel.sub} style={styles.body}>
              {t('deposit.startAnotherBody', { provider: DEPOSIT_CASH_PROVIDER })}
            </QText>
          </>
        )}
      </SheetForm>
      <CancelPurchaseSheet
        open={target !== null}
        onClose={() => setTarget(null)}
        onConfirm={cancel}
      />
    </>
  );
}

type ButtonsProps = Omit<DepositCashStatusBodyProps, 'onCancelPurchase' | 'onCancelMember'> & {
  onCancel: () => void;
};

function Buttons({ view, onCancel, ...handlers }: ButtonsProps) {
  const { t } = useTranslation('qel');
  const { actions, state } = view;
  const { kind } = state;
  const checkAgain = { title: t('withdraw.onrampCheckAgain'), onPress: handlers.onCheckAgain };
  const isAsking = kind === 'consent';
  return (
    <>
      {isAsking && (
        <AccentButton
          title={t('deposit.startAnother')}
          height={44}
          onPress={handlers.onStartAnother}
        />
      )}
      {kind === 'failed' && (
        <AccentButton title={t('withdraw.tryAgain')} height={44} onPress={handlers.onTryAgain} />
      )}
      {actions.checkAgain &&
        (isAsking ? (
          <DarkButton {...checkAgain} height={44} />
        ) : (
          <AccentButton {...checkAgain} height={44} />
        ))}
      {actions.cancelPurchase && (
        <DarkButton title={t('deposit.cancelPurchase')} height={44} onPress={onCancel} />
      )}
      {actions.close && (
        <Touchable
          role="button"
          onPress={kind === 'accountDeleted' ? handlers.onSignedOut : handlers.onClose}
          style={({ pressed }) => [styles.close, pressed && styles.pressed]}
        >
          <QText weight="med" color={qel.sub}>
            {t('deposit.close')}
          </QText>
        </Touchable>
      )}
    </>
  );
}

/** For whoever writes to support. */
function OrderIdRow({ orderId }: { orderId: string }) {
  const { t } = useTranslation('qel');
  async function copy() {
    if (await copyText(orderId)) useToast.getState().show(t('deposit.copied'));
  }
  return (
    <Touchable
      role="button"
      aria-label={`${t('deposit.orderIdLabel')} ${orderId}`}
      onPress={() => void copy()}
      style={styles.orderId}
    >
      <QText size={13} color={qel.sub}>
        {t('deposit.orderIdLabel')}
      </QText>
      <QText size={13} numberOfLines={1} ellipsizeMode="middle" style={styles.id}>
        {orderId}
      </QText>
      <Ionicons name="copy-outline" size={16} color={qel.sub} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  body: { lineHeight: 20 },
  orderId: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 32 },
  id: { flex: 1, textAlign: 'right' },
  close: { height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
});
