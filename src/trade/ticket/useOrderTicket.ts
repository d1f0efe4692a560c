import { useEffect, useState } from 'react';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { splitSymbol } from '@/lib/priceFormat';
import { useOrderSizingUnit } from './amount/orderUnitPrefs';
import type { OrderFormIntent, OrderSide } from './intent';
import type { OrderFormProps } from './orderFormProps';
import { useBboPrices } from './price/useBboPrices';
import { useTicketPrices } from './price/useTicketPrices';
import type { TicketMarket } from './readTicket';
import { awaitsSeed, newTicket, withHostInputs, withSeed, type ChangeTicket } from './ticketState';

/** What the user enters, read against the market as it moves. */
export function useOrderTicket({ coin, onBboActive, onSubmit, ...props }: OrderFormProps) {
  const { resetNonce, pickedPrice, pickedAmount, pickedType, busy } = props;
  const { szDecimals, leverage, isLeverageUnread, avbl, reserve, position = null } = props;
  const unit = useOrderSizingUnit();
  const isRestricted = useRegionRestricted();
  const picked = { pickedPrice, pickedAmount, pickedType };
  const host = { coin, unit, szDecimals, resetNonce, busy, ...picked };

  const [held, setHeld] = useState(() => newTicket(host));
  const taken = withHostInputs(held, host);
  const { lastPrice, markPx, isFresh, peek } = useTicketPrices(coin, {
    mark: taken.type === 'Conditional',
    freshness: awaitsSeed(taken),
  });
  const ticket = withSeed(taken, { lastPrice, isFresh, szDecimals });
  // In the same drawing: not one frame shows the last market's amount under the new name.
  if (ticket !== held) setHeld(ticket);

  const isBboOn = ticket.bboOn;
  useEffect(() => onBboActive?.(isBboOn), [onBboActive, isBboOn]);
  const bbo = useBboPrices(ticket.bboOn ? ticket.bboOption : null, props);

  const market: TicketMarket = {
    coinName: splitSymbol(coin).base,
    szDecimals,
    leverage,
    isLeverageUnread,
    avbl,
    reserve,
    position,
    unit,
    lastPrice,
    markPx,
    bboPrices: bbo.prices,
    isRestricted,
  };

  // Any entry may be what the last tap lacked.
  const change: ChangeTicket = (next) => setHeld((now) => ({ ...next(now), refusal: null }));

  return {
    ticket,
    market,
    change,
    marketNow: (): TicketMarket => ({ ...market, ...peek(), bboPrices: bbo.peek() }),
    handOn(side: OrderSide, intent: OrderFormIntent) {
      change((now) => ({
        ...now,
        ...(now.type === 'Scaled'
          ? { builtScaled: now.scaled }
          : { builtAmount: now.amount, builtScaled: null }),
        tapped: side,
      }));
      onSubmit(side, intent);
    },
    refuse: (refusal: string) => setHeld((now) => ({ ...now, refusal })),
  };
}
