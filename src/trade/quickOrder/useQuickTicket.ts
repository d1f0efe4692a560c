import { useState } from 'react';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { splitSymbol } from '@/lib/priceFormat';
import { useOrderSizingUnit } from '../ticket/amount/orderUnitPrefs';
import type { OneTapIntent, OrderSide } from '../ticket/intent';
import { useTicketPrices } from '../ticket/price/useTicketPrices';
import type { TicketMarket } from '../ticket/readTicket';
import { ticketIntent } from '../ticket/ticketIntent';
import { withSeed, type ChangeTicket } from '../ticket/ticketState';
import { useQuickOrderPrefs } from './quickOrderPrefs';
import {
  newQuickTicket,
  withQuickHost,
  withTypeSwitched,
  type QuickOrderSeed,
} from './quickTicket';
import { readQuickTicket } from './readQuickTicket';

export interface QuickTicketHost {
  /** The venue's name of the market. */
  coin: string;
  szDecimals?: number;
  /** Null until it is read. */
  leverage: number | null;
  /** In USDC; null until it is known. */
  avbl: number | null;
  /** What an order for all of it leaves behind, in USDC. */
  reserve?: number;
  /** A change of the market's leverage or margin mode is under way or in doubt. */
  isHeld: boolean;
}

/** What the user enters in the quick order sheet, read against the market as it moves. */
export function useQuickTicket(
  seed: QuickOrderSeed,
  { coin, szDecimals, leverage, avbl, reserve, isHeld }: QuickTicketHost,
) {
  const { type: preferred, setType } = useQuickOrderPrefs();
  const unit = useOrderSizingUnit();
  const isRestricted = useRegionRestricted();
  const host = { coin, unit };
  const [held, setHeld] = useState(() =>
    newQuickTicket(seed, host, { type: preferred, szDecimals }),
  );
  const { lastPrice, peek } = useTicketPrices(coin, { mark: false, freshness: false });
  const taken = withQuickHost(held, host);
  const ticket = withSeed(taken.ticket, { lastPrice, isFresh: false, szDecimals });
  const quick = ticket === taken.ticket ? taken : { ...taken, ticket };
  // In the same drawing: not one frame shows the last market's amount under the new name.
  if (quick !== held) setHeld(quick);

  const market: TicketMarket = {
    coinName: splitSymbol(coin).base,
    szDecimals,
    leverage: leverage ?? 1,
    isLeverageUnread: leverage === null,
    avbl,
    reserve,
    position: null,
    unit,
    lastPrice,
    markPx: 0,
    bboPrices: null,
    isRestricted,
  };
  const change: ChangeTicket = (next) => setHeld((now) => ({ ...now, ticket: next(now.ticket) }));

  return {
    quick,
    market,
    reading: readQuickTicket(quick, market, isHeld),
    change,
    setSide: (side: OrderSide) => setHeld((now) => ({ ...now, side })),
    switchType() {
      setType(ticket.type === 'Market' ? 'Limit' : 'Market');
      change((now) => withTypeSwitched(now, seed, szDecimals));
    },
    /** The order as it is at a tap. Throws why there is none. */
    intentNow(): OneTapIntent {
      const atTap = { ...market, ...peek() };
      const { blocked } = readQuickTicket(quick, atTap, isHeld);
      if (blocked) throw blocked;
      return ticketIntent(ticket, atTap, quick.side)!;
    },
  };
}
