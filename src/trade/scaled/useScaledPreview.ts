import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { attempt } from '@/core/attempt';
import { readOnceAfter } from '@/core/cache/queryClient';
import { sessionWatch } from '@/core/intentSession';
import { abandonOrderSpan, markOrderTap } from '@/core/reports/metrics';
import { ORDER_TICKET_SURFACE } from '@/execution/intents/intentSurface';
import { getPendingIntent } from '@/execution/intents/pendingIntents';
import { useEnsureMarginFor } from '@/execution/margin/useEnsureMarginFor';
import { submitSignedOrder } from '@/execution/order/submitSignedOrder';
import { useOrderSession } from '@/execution/permission/useOrderSession';
import { assertSignedIn } from '@/execution/session/orderOwner';
import { UserError } from '@/i18n/userError';
import { splitSymbol } from '@/lib/priceFormat';
import { hlCoin } from '@/lib/venueCoin';
import { haptics } from '@/platform/haptics';
import { useAction } from '@/ui/controls/useAction';
import { peekMid } from '@/venue/market';
import type { BestPrices } from '../placing/crossChoice';
import { scaledPlacedReceipt } from '../placing/receipts';
import { signableSizeDecimals } from '../placing/useOneTapOrder';
import { assertAdmitted, readmitOrder } from '../settings/admission';
import type { SettingsGate, SettingsGatePass } from '../settings/settingsGate';
import type { OrderSide, ReduciblePosition, ScaledIntent } from '../ticket/intent';
import { scaledProblem, validateScaled } from '../ticket/scaled/validateScaled';
import {
  placeScaled,
  type ScaledPlaceRequest,
  type ScaledPlaceResult,
  type ScaledRoad,
} from './placeScaled';

export interface ScaledPreview extends Omit<ScaledPlaceRequest, 'leverage' | 'avbl' | 'position'> {
  /** The margin that it needs, in USDC. */
  cost: number;
  pass: SettingsGatePass;
  isSameUser: () => boolean;
}

interface ScaledPreviewNeeds {
  gate: SettingsGate;
  /** In USDC; null until it is known. */
  avbl: number | null;
  position: ReduciblePosition | null;
  /** Of the market on screen, now. */
  bestPrices: () => BestPrices;
  /** Told the receipt, once every order is placed. */
  onPlaced: (receipt: string) => void;
}

/** A ladder between the tap on the ticket and its last order: shown first, then placed. */
export function useScaledPreview({
  gate,
  avbl,
  position,
  bestPrices,
  onPlaced,
}: ScaledPreviewNeeds) {
  const { t } = useTranslation('qel');
  const isLive = useAuth().mode === 'privy';
  const openSession = useOrderSession();
  const ensureMargin = useEnsureMarginFor();
  const [preview, setPreview] = useState<ScaledPreview | null>(null);
  const [placed, setPlaced] = useState<number | null>(null);
  const [result, setResult] = useState<ScaledPlaceResult | null>(null);

  function close() {
    setPreview(null);
    setPlaced(null);
    setResult(null);
  }

  /** Throws what to tell the user when there is nothing to show. */
  function show(side: OrderSide, { scaled: spec }: ScaledIntent, pass: SettingsGatePass) {
    if (!isLive) {
      throw new UserError('limitNeedsLive', "Limit orders aren't available right now.");
    }
    const szDecimals = signableSizeDecimals(spec.symbol);
    if (szDecimals === undefined) throw new UserError('orderForm.marketLoading', 'One moment…');
    const leverage = gate.view().shown.value;
    const market = { ...bestPrices(), side };
    const check = validateScaled({ ...spec, szDecimals, leverage, avbl, position, market });
    if (check.issue) throw scaledProblem(check.issue);
    close();
    const { ladder, cost } = check;
    setPreview({ side, spec, ladder, cost, szDecimals, pass, isSameUser: sessionWatch() });
  }

  async function place({ pass, ...order }: ScaledPreview): Promise<ScaledPlaceResult> {
    const { symbol } = order.spec;
    // Whoever confirms owns all the orders, however long they take.
    const session = openSession();
    const { owner } = session;
    const total = order.ladder.rungs.length;
    try {
      await readmitOrder(gate, pass, false);
    } catch (reason) {
      return { placed: 0, total, stop: { kind: 'gate', reason } };
    }
    const request = { ...order, leverage: gate.view().shown.value, avbl, position };
    const road: ScaledRoad = {
      bestPrices,
      mid: () => peekMid(hlCoin(symbol)),
      preSubmit() {
        assertSignedIn(owner);
        assertAdmitted(gate, pass);
      },
      ensureMargin: (collateral) =>
        ensureMargin({ symbol, side: order.side, size: order.ladder.totalSz, collateral }),
      submit: (params) => submitSignedOrder(params, session),
      isInDoubt: (id) => getPendingIntent(ORDER_TICKET_SURFACE)?.cloid === id,
      onProgress: setPlaced,
    };
    // The rows show all the same: each accepted order is laid over the lists.
    return readOnceAfter(() => placeScaled(request, road));
  }

  const { run, busy } = useAction(
    async () => {
      if (!preview || result) return;
      const { isSameUser, side, ladder, spec } = preview;
      if (!isSameUser()) return close();
      markOrderTap();
      const outcome = await place(preview)
        .catch((reason: unknown): ScaledPlaceResult => {
          const total = ladder.rungs.length;
          return { placed: 0, total, stop: { kind: 'error', reason } };
        })
        .finally(abandonOrderSpan);
      if (!isSameUser()) return close();
      if (outcome.stop) {
        attempt(haptics.failure);
        return setResult(outcome);
      }
      close();
      const { rungs, totalSz: size } = ladder;
      const { base } = splitSymbol(spec.symbol);
      const [lo, hi] = [rungs[0]!.px, rungs.at(-1)!.px];
      onPlaced(scaledPlacedReceipt(t, { side, size, base, orders: rungs.length, lo, hi }));
    },
    { haptic: true },
  );

  // What was not confirmed belongs to the market on screen, and does not come back with it. What
  // was is told to its end.
  const isLeft = preview !== null && !busy && !result && preview.spec.symbol !== gate.view().symbol;
  if (isLeft) close();
  return {
    show,
    sheet: {
      preview,
      placed,
      result,
      busy,
      onConfirm: () => void run(),
      onClose: () => !busy && close(),
    },
  };
}
