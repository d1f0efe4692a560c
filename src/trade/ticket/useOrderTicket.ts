import { useEffect, useState } from 'react';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { splitSymbol } from '@/lib/priceFormat';
import { useOrderSizingUnit } from './amount/orderUnitPrefs';
import type { OrderSide } from './intent';
import type { OrderFormProps } from './orderFormProps';
import { useBboPrices } from './price/useBboPrices';
import { useTicketPrices } from './price/useTicketPrices';
import { readTicket, type TicketMarket } from './readTicket';
import { ticketIntent } from './ticketIntent';
import { awaitsSeed, newTicket, withHostInputs, withSeed } from './ticketState';

/** What the user enters, read against the market as it moves. */
export function useOrderTicket({ coin, onBboActive, onSubmit, ...props }: OrderFormProps) {
  const { resetNonce, pickedPrice, pickedAmount, busy } = props;
  const { szDecimals, leverage, avbl, position = null } = props;
  const unit = useOrderSizingUnit();
  const isRestricted = useRegionRestricted();
  const host = { coin, unit, resetNonce, pickedPrice, pickedAmount, busy };

  const [held, change] = useState(() => newTicket(host));
  const taken = withHostInputs(held, host);
  const { lastPrice, markPx, isFresh, peek } = useTicketPrices(coin, {
    mark: taken.type === 'Conditional',
    freshness: awaitsSeed(taken),
  });
  const ticket = withSeed(taken, { lastPrice, isFresh, szDecimals });
  // In the same drawing: not one frame shows the last market's amount under the new name.
  if (ticket !== held) change(ticket);

  const isBboOn = ticket.bboOn;
  useEffect(() => onBboActive?.(isBboOn), [onBboActive, isBboOn]);
  const bbo = useBboPrices(ticket.bboOn ? ticket.bboOption : null, props);

  const market: TicketMarket = {
    coinName: splitSymbol(coin).base,
    szDecimals,
    leverage,
    avbl,
    position,
    unit,
    lastPrice,
    markPx,
    bboPrices: bbo.prices,
    isRestricted,
  };

  function submit(side: OrderSide) {
    const atTap = { ...market, ...peek(), bboPrices: bbo.peek() };
    const intent = ticketIntent(ticket, atTap, side);
    if (!intent) return;
    change((now) => ({ ...now, builtAmount: now.amount, tapped: side }));
    onSubmit(side, intent);
  }

  return {
    ticket,
    market,
    reading: readTicket(ticket, market),
    change,
    submit,
  };
}
