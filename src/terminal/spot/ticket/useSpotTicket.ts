import { useEffect, useState } from 'react';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { UserError } from '@/i18n/userError';
import type { FeeRates } from '@/spot/fees/feeRates';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { OrderFormProps, PickedText } from '@/trade/ticket/orderFormProps';
import { bboCrosses } from '@/trade/ticket/price/bboPrice';
import { useBboPrices } from '@/trade/ticket/price/useBboPrices';
import { useTicketPrices } from '@/trade/ticket/price/useTicketPrices';
import { readSlippage } from '@/trade/ticket/slippage';
import { ticketProblems } from '@/trade/ticket/ticketProblems';
import { awaitsSeed, withSeed } from '@/trade/ticket/ticketState';
import type { BboRef } from '@/venue/book/useHlBboRef';
import { useHeldStore } from '@/venue/screen/useHeldStore';
import type { SpotFunds } from './spotFunds';
import { spotProblem } from './spotProblem';
import { deriveSpotTicket, type SpotTicketInput } from './spotTicket';
import type { SpotTicketOrder } from './spotTicketOrder';
import { newSpotTicket, withSpotHostInputs, type SpotTicketState } from './spotTicketState';

export interface SpotTicketProps extends Required<
  Pick<OrderFormProps, 'resolveBboPrice' | 'subscribeBbo' | 'onBboActive' | 'onSliderDragging'>
> {
  market: SpotMarket;
  /** The best prices of the pair. */
  best: BboRef;
  funds: SpotFunds;
  fees: FeeRates | null;
  /** The app's own fee, in tenths of a basis point; null until it is known. */
  builderTenthsBps: number | null;
  pickedPrice: PickedText | null;
  /** Raised by the host after each placed order. */
  resetNonce: number;
  busy: boolean;
  /** What it waits for, for the user to read. */
  busyReason?: string;
  onSubmit: (order: SpotTicketOrder) => void;
  /** Opens the way from the other balance. Without it there is no button for that. */
  onTransfer?: () => void;
  /** Told why a tap places nothing. */
  onRefuse: (problem: UserError) => void;
}

/** What the user enters, read against the market as it moves. */
export function useSpotTicket({
  market,
  best,
  funds,
  pickedPrice,
  resetNonce,
  onSubmit,
  onRefuse,
  ...props
}: SpotTicketProps) {
  const { wireCoin: coin, szDecimals, midPx, markPx } = market;
  const isRestricted = useRegionRestricted();
  const host = { pairIndex: market.index, resetNonce, pickedPrice };
  const [held, change] = useState(() => newSpotTicket(host));
  const taken = withSpotHostInputs(held, host);
  const prices = useTicketPrices(coin, { mark: false, freshness: awaitsSeed(taken) });
  const listedPx = midPx ?? markPx;
  const lastPrice = prices.lastPrice || listedPx;
  const ticket = withSeed(taken, {
    lastPrice,
    isFresh: prices.isFresh,
    szDecimals,
    kind: 'spot',
  });
  // In the same drawing: not one frame shows the last pair's amount under the new name.
  if (ticket !== held) change(ticket);

  const { side, type, bboOn, bboOption } = ticket;
  const { onBboActive } = props;
  useEffect(() => onBboActive(bboOn), [onBboActive, bboOn]);
  const bbo = useBboPrices(bboOn ? bboOption : null, props);

  const peekBest = () => best.current?.[side === 'buy' ? 'ask' : 'bid']?.price ?? 0;
  const bestPx = useHeldStore(best.subscribe, () => (type === 'Market' ? peekBest() : 0), {
    scope: `${coin} ${side} ${type}`,
  });

  const slippage = readSlippage({ on: ticket.slippageOn, type, text: ticket.slipPct });
  const inputAt = (referencePx: number, bboPrices: typeof bbo.prices): SpotTicketInput => ({
    side,
    type,
    szDecimals,
    priceText: ticket.price,
    bboPx: bboPrices?.[side === 'buy' ? 'long' : 'short'],
    entry: ticket.entry,
    referencePx,
    slippageFrac: slippage.frac,
    ...funds,
  });
  const reading = deriveSpotTicket(inputAt(bestPx || lastPrice, bbo.prices));
  const ioc = type === 'Limit' && bboOn && ticket.isBboPicked && bboCrosses(bboOption);

  function submit() {
    const refusal = isRestricted
      ? new UserError('region.notAvailable', 'Not available in your region.')
      : slippage.blocked && ticketProblems.slippageInvalid();
    if (refusal) return onRefuse(refusal);
    // Anew: what is drawn may be from before the phone slept.
    const referencePx = peekBest() || prices.peek().lastPrice || listedPx;
    const { block, price, size, quote } = deriveSpotTicket(inputAt(referencePx, bbo.peek()));
    if (block) return onRefuse(spotProblem(block, market));
    if (!price || !size) return onRefuse(spotProblem({ reason: 'sizeEmpty' }, market));
    change((now) => ({ ...now, sent: now.entry }));
    const { index, displayName, quoteSymbol } = market;
    const isByTotal = side === 'sell' && type === 'Limit' && ticket.entry.by === 'total';
    onSubmit({
      market: { index, displayName, quoteSymbol, szDecimals },
      side,
      type,
      size,
      price,
      ...(isByTotal && quote && { total: quote }),
      ioc,
    });
  }

  return {
    ticket,
    reading,
    /** At which the order is likely to fill: at market not at the worst price that it may have. */
    likelyPx: type === 'Market' ? bestPx || lastPrice : Number(reading.price ?? NaN),
    slippage,
    isRestricted,
    isTaker: type === 'Market' || ioc,
    change: change as (next: (now: SpotTicketState) => SpotTicketState) => void,
    submit,
  };
}
