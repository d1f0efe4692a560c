import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { userMessage } from '@/i18n/userMessage';
import { haptics } from '@/platform/haptics';
import { pressTick } from '@/ui/controls/pressTick';
import { useToast } from '@/ui/notices/toast';
import { useIsOpen } from '@/ui/sheets/useIsOpen';
import { useStableCallback } from '@/ui/useStableCallback';
import { tellTpslWarning } from '../placing/tellTpslWarning';
import { useQuickPlace } from '../placing/useQuickPlace';
import type { SettingsGate } from '../settings/settingsGate';
import type { OneTapIntent } from '../ticket/intent';
import { TOAST_MS } from '../toast/createTerminalToast';
import { tapName } from '../toast/sayAbout';
import type { QuickTicket } from './quickTicket';

/** Of what went wrong, and the sheet can no longer show: it may take two lines. */
const FAILURE_TOAST_MS = 6000;

const BUTTONS = { long: 'orderForm.buyLong', short: 'orderForm.sellShort' } as const;

interface QuickSubmitOptions {
  gate: SettingsGate;
  coin: string;
  quick: QuickTicket;
  intentNow: () => OneTapIntent;
  open: boolean;
  onClose: () => void;
}

/** Places the order of the quick order sheet, and tells how it went, also once the sheet has gone. */
export function useQuickSubmit({
  gate,
  coin,
  quick,
  intentNow,
  open,
  onClose,
}: QuickSubmitOptions) {
  const { t } = useTranslation('qel');
  const { place, busy } = useQuickPlace(gate, coin);
  const [refusal, setRefusal] = useState<{ text: string; of: QuickTicket } | null>(null);
  const isOpen = useIsOpen(open);

  /** A receipt names its order itself. */
  const say = (text: string, isReceipt: boolean) =>
    useToast.getState().show(text, {
      title: isReceipt ? null : tapName(t(BUTTONS[quick.side]), coin),
      placement: 'top',
      durationMs: isReceipt ? TOAST_MS : FAILURE_TOAST_MS,
    });
  const close = useStableCallback(onClose);
  const refuse = useStableCallback((text: string) => setRefusal({ text, of: quick }));

  async function submit() {
    let intent: OneTapIntent;
    try {
      intent = intentNow();
    } catch (error) {
      return refuse(userMessage(error, t));
    }
    setRefusal(null); // a second one may say the same, and is to be heard too
    pressTick();
    Keyboard.dismiss();
    const isSameUser = sessionWatch();
    const result = await place(quick.side, intent);
    if (result.kind === 'none' || !isSameUser()) return;

    if (result.kind === 'refused') {
      attempt(haptics.failure);
      if (isOpen() && !result.isFound) return refuse(result.text);
      if (isOpen()) close();
      return say(result.text, false);
    }
    // The user may have closed the sheet meanwhile, and opened it for another order.
    if (isOpen()) close();
    const { text, isPartial, warning, stopsInDoubt } = result;
    attempt(isPartial ? haptics.failure : haptics.success);
    say(text, !isPartial);
    if (warning) tellTpslWarning(t, text, warning, stopsInDoubt);
  }

  return {
    busy,
    /** Stands until the next edit or try. */
    refusal: refusal?.of === quick ? refusal.text : null,
    submit: () => void submit(),
  };
}
