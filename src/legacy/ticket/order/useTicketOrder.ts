import type { ServerQuote } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { bestPricesOf } from '@/trade/placing/crossChoice';
import type { OneTapRoad } from '@/trade/placing/oneTapPlacement';
import { refusedByBook } from '@/trade/placing/postOnly';
import { quickPlace, type QuickPlaceResult } from '@/trade/placing/quickPlace';
import { useOneTapOrder } from '@/trade/placing/useOneTapOrder';
import { useSetUp } from '@/trade/placing/useSetUp';
import type { SettingsGate } from '@/trade/settings/settingsGate';
import type { OneTapIntent, OrderSide } from '@/trade/ticket/intent';
import { useHlBboRef } from '@/venue/book/useHlBboRef';
import { paperReceipt, signedReceipt, type TicketReceipt } from './ticketReceipt';

export interface TicketOrder {
  side: OrderSide;
  intent: OneTapIntent;
  leverage: number;
  isIsolated: boolean;
  /** Of a market that may have moved since. */
  quote: ServerQuote;
  /** The middle price at the tap; 0 without a fresh one. */
  tappedPx: number;
  /** It rests, or is refused. Nobody is asked. */
  isPostOnly: boolean;
  /** For paper alone: there the backend watches them. */
  stops: { stopLoss?: string; takeProfit?: string };
}

type Placed = Extract<QuickPlaceResult, { kind: 'placed' }>;
type TicketResult = Exclude<QuickPlaceResult, Placed> | (Placed & { receipt: TicketReceipt });

const NO_PRICES = { bid: 0, ask: 0 };

/** Places what the ticket asks for, at the market's price by then, on the road of all orders. */
export function useTicketOrder(symbol: string, gate: SettingsGate) {
  const { t } = useTranslation('qel');
  const setUp = useSetUp();
  const { place } = useOneTapOrder();
  const best = useHlBboRef(hlCoin(symbol));

  return async (order: TicketOrder): Promise<TicketResult> => {
    const { side, intent, leverage, isIsolated, quote, tappedPx, isPostOnly, stops } = order;
    let receipt: TicketReceipt | undefined;
    const withOwn = (road: OneTapRoad): OneTapRoad => ({
      ...road,
      async submit(params) {
        const outcome = await road.submit(params).catch((error: unknown) => {
          throw isPostOnly ? plainRefusal(error) : error;
        });
        receipt = signedReceipt({ params, outcome, isIsolated }, quote, clock.now());
        return outcome;
      },
      async submitPaper(paper) {
        const row = await road.submitPaper({ ...paper, ...stops });
        receipt = paperReceipt(row, { symbol, side, quote, at: clock.now() });
        return row;
      },
    });

    const result = await quickPlace(side, intent, {
      gate,
      setUp,
      tappedPx,
      bestPrices: () => (isPostOnly ? NO_PRICES : bestPricesOf(best.current)),
      place: (request, options) => place({ ...request, leverage }, options, withOwn),
      t,
    });
    if (result.kind !== 'placed') return result;
    return receipt ? { ...result, receipt } : { kind: 'none' };
  };
}

/** Nobody shall be asked whether to trade at once after all. */
const plainRefusal = (error: unknown): unknown =>
  refusedByBook(error) && error instanceof Error ? new Error(error.message) : error;
