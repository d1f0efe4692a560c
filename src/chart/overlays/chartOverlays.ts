import type { VenuePositionMeta } from '@/venue/account/positions';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { OrderMarker } from './fillMarkers';

/** Which kinds are drawn. */
export interface ChartOverlayPrefs {
  openOrders: boolean;
  orderHistory: boolean;
  position: boolean;
  liquidation: boolean;
}

/** What of the user's own trading is laid over the candles. */
export interface ChartOverlays {
  prefs?: ChartOverlayPrefs;
  /** Of all coins, as the triggers. */
  basicRows: readonly BasicOrderRow[];
  triggers: readonly TriggerOrderRow[];
  /** Of the chart's coin, as the position. */
  markers: readonly OrderMarker[];
  position: VenuePositionMeta | null;
  szDecimals?: number;
}

export const DEFAULT_CHART_OVERLAY_PREFS: Readonly<ChartOverlayPrefs> = {
  openOrders: true,
  orderHistory: true,
  position: true,
  liquidation: true,
};

/** The sides of the market: what is bought or has gained, and what is sold or has lost. */
export type Tone = 'up' | 'down';
