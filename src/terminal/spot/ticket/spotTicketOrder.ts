import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { SpotOrderType, SpotSide } from './spotTicket';

/** What the ticket hands over. It keeps its pair: another one may be on screen when it is sent. */
export interface SpotTicketOrder {
  market: Pick<SpotMarket, 'index' | 'displayName' | 'quoteSymbol' | 'szDecimals'>;
  side: SpotSide;
  type: SpotOrderType;
  /** On the venue's grid. */
  size: string;
  price: string;
  /** What a sale is to bring, where that was entered: at a better price fewer coins do. */
  total?: string;
  /** Execute now, at this price or better, although it is a limit order. */
  ioc: boolean;
}
