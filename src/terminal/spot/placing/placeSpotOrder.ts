import { sessionWatch } from '@/core/intentSession';
import { abandonOrderSpan, markOrderTap } from '@/core/reports/metrics';
import { VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import { SPOT_MIN_QUOTE_NOTIONAL } from '@/execution/spot/spotTerms';
import type { SpotOrderOutcome, SpotOrderRequest } from '@/execution/spot/submitSignedSpotOrder';
import type { Translate } from '@/i18n/keys';
import { dCmp, dec, dMul } from '@/lib/exactDecimal';
import { formatHlSpotPrice } from '@/signing/actions/spotPrice';
import type { BestPrices, LimitTerms } from '@/trade/placing/crossChoice';
import { placeOrAsk } from '@/trade/placing/placeOrAsk';
import { AloWouldCrossError, parseAloReject } from '@/trade/placing/postOnly';
import { sizingPrice } from '@/trade/placing/sizingPrice';
import type { PlacedReceipt } from '@/trade/placing/usePlacing';
import { spotProblem } from '../ticket/spotProblem';
import { isSpotRefusal, spotMaxBuy } from '../ticket/spotSizing';
import type { SpotTicketOrder } from '../ticket/spotTicketOrder';
import { spotFailure } from './spotFailure';

interface SpotRoad {
  /** Makes the user ready to trade; null when nothing is missing. */
  setUp: (() => Promise<void>) | null;
  /** Of this pair, now; 0 where they are not known. */
  bestPrices(pairIndex: number): BestPrices;
  submit(request: SpotOrderRequest): Promise<SpotOrderOutcome>;
  t: Translate;
}

/** From a tap on the ticket to the receipt. Null: the user has thought better of it, or is gone. */
export async function placeSpotOrder(
  order: SpotTicketOrder,
  { setUp, bestPrices, submit, t }: SpotRoad,
): Promise<PlacedReceipt | null> {
  const { market, side, type } = order;
  const isSameUser = sessionWatch();
  await setUp?.();
  const ownPx = Number(order.price);
  const priceText = (price: number) =>
    price === ownPx ? order.price : formatHlSpotPrice(price, market.szDecimals);

  const orderSide = side === 'buy' ? 'long' : 'short';
  let book = wholeBook(bestPrices(market.index));

  async function send({ limitPx, ioc }: LimitTerms): Promise<PlacedReceipt> {
    const price = priceText(limitPx);
    const bid = bestPrices(market.index).bid || book.bid;
    const size = sizeAt(ioc ? sizingPrice(orderSide, limitPx, bid) : limitPx, order);
    if (dCmp(dMul(dec(size), dec(price)), dec(SPOT_MIN_QUOTE_NOTIONAL)) < 0) {
      throw spotProblem(
        { reason: 'belowMinimum', minimum: String(SPOT_MIN_QUOTE_NOTIONAL) },
        market,
      );
    }
    const tif = type === 'Market' || ioc ? 'Ioc' : 'Alo';
    const request: SpotOrderRequest = { pairIndex: market.index, side, price, size, tif };
    markOrderTap();
    const outcome = await submit(request)
      .catch((error: unknown) => {
        const refusal = readable(error);
        if (refusal instanceof AloWouldCrossError) book = refusal;
        throw refusal;
      })
      .finally(abandonOrderSpan);
    return receiptOf(outcome, { market, price, size }, t);
  }

  const terms: LimitTerms = {
    type,
    limitPx: ownPx,
    reduceOnly: false,
    ...(order.ioc && { ioc: true }),
  };
  for (;;) {
    try {
      return await placeOrAsk(orderSide, terms, {
        book,
        submit: send,
        priceText,
        isSameUser,
        t,
      });
    } catch (error) {
      // The book has moved on since the question: it is asked anew, by the new prices.
      if (!(error instanceof AloWouldCrossError)) throw error;
    }
  }
}

/** With one side empty there is no price to rest at: the venue's answer leads to the question then. */
const wholeBook = ({ bid, ask }: BestPrices): BestPrices =>
  bid > 0 && ask > 0 ? { bid, ask } : { bid: 0, ask: 0 };

/**
 * In coins. Where a total was entered, a better price than the order's own takes fewer of them: with a
 * digit wrong in the price, several times as much would be sold.
 * @param px what a coin brings
 */
function sizeAt(px: number, { total, size, price, market }: SpotTicketOrder): string {
  if (!total || px <= Number(price)) return size;
  const { szDecimals } = market;
  const sized = spotMaxBuy({
    szDecimals,
    quoteAvailable: total,
    pricing: { price: px },
    minQuoteNotional: 0,
  });
  return isSpotRefusal(sized) ? '0' : sized.size;
}

/** Only the venue's own word on this very order proves that nothing of it rests. */
function readable(error: unknown): unknown {
  const book = error instanceof VenueOrderRejectedError ? parseAloReject(error.message) : null;
  return book ? new AloWouldCrossError(book.bid, book.ask) : spotFailure(error);
}

function receiptOf(
  { status, totalSz, avgPx }: SpotOrderOutcome,
  { market, price, size }: Pick<SpotTicketOrder, 'market' | 'price' | 'size'>,
  t: Translate,
): PlacedReceipt {
  if (status === 'resting') return { text: t('qel:spotTrade.placedResting') };
  if (totalSz && dCmp(dec(totalSz), dec(size)) < 0) {
    const text = t('qel:errors.spotPartlyFilled', { filled: totalSz, size });
    return { text, isPartial: true };
  }
  const text = t('qel:spotTrade.placedFilled', {
    size: totalSz || size,
    base: market.displayName,
    // An average has more digits than any price of the market.
    px: avgPx ? formatHlSpotPrice(avgPx, market.szDecimals) : price,
  });
  return { text };
}
