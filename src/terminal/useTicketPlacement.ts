import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { clock } from '@/platform/clock';
import { haptics } from '@/platform/haptics';
import { bestPricesOf } from '@/trade/placing/crossChoice';
import { placeFromTicket } from '@/trade/placing/placeFromTicket';
import { AloWouldCrossError } from '@/trade/placing/postOnly';
import {
  placementFailureText,
  SetUpError,
  setUpFailureText,
} from '@/trade/placing/setUpFailureText';
import { tellTpslWarning } from '@/trade/placing/tellTpslWarning';
import { useOneTapOrder } from '@/trade/placing/useOneTapOrder';
import { useSetUp } from '@/trade/placing/useSetUp';
import type { SettingsGate } from '@/trade/settings/settingsGate';
import type { OrderFormIntent, OrderSide } from '@/trade/ticket/intent';
import { TOAST_MS, type Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { peekMid } from '@/venue/market';

/** Not for an order that the user will be asked about. */
function feelFailure(error: unknown): never {
  if (!(error instanceof AloWouldCrossError)) attempt(haptics.failure);
  throw error;
}

/** Places what the ticket hands over, one order at a time, and tells how it went. */
export function useTicketPlacement(gate: SettingsGate, coin: string, say: Say) {
  const { t } = useTranslation('qel');
  const makeReady = useSetUp();
  const { place } = useOneTapOrder();
  const best = useHlBboRef(coin);
  const receiptAt = useRef(-Infinity);
  const [resetNonce, setResetNonce] = useState(0);

  async function setUp(ensure: () => Promise<unknown>) {
    say('ok', t('terminal.gettingAccountReady'));
    await ensure().catch((error: unknown) => {
      throw new SetUpError(setUpFailureText(error, t));
    });
  }

  async function submit(side: OrderSide, intent: OrderFormIntent) {
    // The ticket does not offer the others yet.
    if (intent.type === 'TWAP' || intent.type === 'Scaled') return;
    // A second tap finds the amount gone. That is no news beside the receipt of the first.
    const isReceiptShown = clock.monotonic() - receiptAt.current < TOAST_MS;
    if (isReceiptShown && !(intent.notionalUsdc > 0)) return;
    Keyboard.dismiss();
    const isSameUser = sessionWatch();
    const receipt = await placeFromTicket(side, intent, {
      gate,
      setUp: makeReady && (() => setUp(makeReady)),
      tappedPx: peekMid(coin),
      bestPrices: () => bestPricesOf(best.current),
      place: (...order) => place(...order).catch(feelFailure),
      t,
    });
    if (!receipt || !isSameUser()) return;
    setResetNonce((nonce) => nonce + 1);
    attempt(haptics.success);
    receiptAt.current = clock.monotonic();
    say(receipt.isPartial ? 'warn' : 'ok', receipt.text);
    if (receipt.warning) tellTpslWarning(t, receipt.text, receipt.warning);
  }

  const { run, busy } = useAction(submit, {
    haptic: true,
    onError: (error) => say('err', placementFailureText(error, t)),
  });
  return {
    resetNonce,
    isPlacing: busy,
    place: (side: OrderSide, intent: OrderFormIntent) => void run(side, intent),
  };
}
