import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard } from 'react-native';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { splitSymbol } from '@/lib/priceFormat';
import { clock } from '@/platform/clock';
import { haptics } from '@/platform/haptics';
import { beginTap } from '@/trade/placing/beginTap';
import { bestPricesOf } from '@/trade/placing/crossChoice';
import { placeFromTicket } from '@/trade/placing/placeFromTicket';
import { AloWouldCrossError } from '@/trade/placing/postOnly';
import { twapStartedReceipt } from '@/trade/placing/receipts';
import {
  placementFailureText,
  SetUpError,
  setUpFailureText,
} from '@/trade/placing/setUpFailureText';
import { tellTpslWarning } from '@/trade/placing/tellTpslWarning';
import { useOneTapOrder } from '@/trade/placing/useOneTapOrder';
import { useSetUp } from '@/trade/placing/useSetUp';
import { useTwapOrder } from '@/trade/placing/useTwapOrder';
import { useScaledPreview } from '@/trade/scaled/useScaledPreview';
import { assertAdmitted } from '@/trade/settings/admission';
import type { SettingsGate } from '@/trade/settings/settingsGate';
import type {
  OneTapIntent,
  OrderFormIntent,
  OrderSide,
  ReduciblePosition,
  ScaledIntent,
  TwapIntent,
} from '@/trade/ticket/intent';
import { TOAST_MS, type Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { peekMid } from '@/venue/market';

/** Not for an order that the user will be asked about. */
function feelFailure(error: unknown): never {
  if (!(error instanceof AloWouldCrossError)) attempt(haptics.failure);
  throw error;
}

interface TicketMarket {
  coin: string;
  /** What reduce-only orders reduce. */
  position: ReduciblePosition | null;
  /** In USDC; null until it is known. */
  avbl: number | null;
}

/** Places what the ticket hands over, one order at a time, and tells how it went. */
export function useTicketPlacement(
  gate: SettingsGate,
  { coin, position, avbl }: TicketMarket,
  say: Say,
) {
  const { t } = useTranslation('qel');
  const makeReady = useSetUp();
  const { place } = useOneTapOrder();
  const startTwap = useTwapOrder();
  const best = useHlBboRef(coin);
  const receiptAt = useRef(-Infinity);
  const [resetNonce, setResetNonce] = useState(0);

  async function setUp(ensure: () => Promise<unknown>) {
    say('ok', t('terminal.gettingAccountReady'));
    await ensure().catch((error: unknown) => {
      throw new SetUpError(setUpFailureText(error, t));
    });
  }
  const road = { gate, setUp: makeReady && (() => setUp(makeReady)) };

  function tellPlaced(kind: 'ok' | 'warn', text: string) {
    setResetNonce((nonce) => nonce + 1);
    attempt(haptics.success);
    receiptAt.current = clock.monotonic();
    say(kind, text);
  }

  const ladder = useScaledPreview({
    gate,
    avbl,
    bestPrices: () => bestPricesOf(best.current),
    onPlaced: (receipt) => tellPlaced('ok', receipt),
  });

  async function previewLadder(side: OrderSide, intent: ScaledIntent) {
    const isSameUser = sessionWatch();
    const pass = await beginTap(intent, road);
    if (!isSameUser()) return;
    try {
      ladder.show(side, intent, pass);
    } catch (error) {
      feelFailure(error);
    }
  }

  async function placeOrder(side: OrderSide, intent: OneTapIntent) {
    const isSameUser = sessionWatch();
    const receipt = await placeFromTicket(side, intent, {
      ...road,
      tappedPx: peekMid(coin),
      bestPrices: () => bestPricesOf(best.current),
      place: (...order) => place(...order).catch(feelFailure),
      t,
    });
    if (!receipt || !isSameUser()) return;
    tellPlaced(receipt.isPartial ? 'warn' : 'ok', receipt.text);
    if (receipt.warning) tellTpslWarning(t, receipt.text, receipt.warning);
  }

  async function placeTwap(side: OrderSide, intent: TwapIntent) {
    const isSameUser = sessionWatch();
    const pass = await beginTap(intent, road);
    const { symbol } = pass;
    const preSubmit = () => assertAdmitted(gate, pass);
    const request = { symbol, side, intent, position, preSubmit };
    const { status, terms } = await startTwap(request).catch(feelFailure);
    if (!isSameUser()) return;
    // Its amount stays in the ticket until it is known whether it runs.
    if (status === 'checking') return say('info', t('twapTicket.checking'));
    tellPlaced('ok', twapStartedReceipt(t, { ...terms, base: splitSymbol(symbol).base }));
  }

  async function submit(side: OrderSide, intent: OrderFormIntent) {
    // A second tap finds the amount gone. That is no news beside the receipt of the first.
    const isReceiptShown = clock.monotonic() - receiptAt.current < TOAST_MS;
    if (isReceiptShown && !(intent.notionalUsdc > 0)) return;
    Keyboard.dismiss();
    if (intent.type === 'Scaled') return previewLadder(side, intent);
    await (intent.type === 'TWAP' ? placeTwap(side, intent) : placeOrder(side, intent));
  }

  const { run, busy } = useAction(submit, {
    haptic: true,
    onError: (error) => say('err', placementFailureText(error, t)),
  });
  return {
    resetNonce,
    isPlacing: busy || ladder.sheet.busy,
    ladder: ladder.sheet,
    place: (side: OrderSide, intent: OrderFormIntent) => void run(side, intent),
  };
}
