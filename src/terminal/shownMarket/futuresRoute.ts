import { routeText, type RouteParam } from '@/lib/routeParam';
import type { TradeClass } from './tradeSession';

/** What a link to the trade tab may ask for. */
export interface FuturesRoute {
  symbol?: string;
  /** For the ticket, as texts. */
  price?: string;
  amount?: string;
  cls?: TradeClass;
  spotIndex?: number;
  /** The list of markets is to open. */
  picker?: true;
}

/** The names that are taken out of the route once they have served. */
export const CONSUMED_PARAMS = ['symbol', 'px', 'amt', 'cls', 'index', 'picker'] as const;

export function readFuturesRoute(params: Readonly<Record<string, RouteParam>>): FuturesRoute {
  const [symbol, price, amount, cls, index, picker] = CONSUMED_PARAMS.map(
    (name) => routeText(params[name]) || undefined,
  );
  return {
    symbol,
    price,
    amount,
    ...((cls === 'spot' || cls === 'futures') && { cls }),
    ...(cls === 'spot' && /^\d+$/.test(index ?? '') && { spotIndex: Number(index) }),
    ...(picker === '1' && { picker: true as const }),
  };
}
