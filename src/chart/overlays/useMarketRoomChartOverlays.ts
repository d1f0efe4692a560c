/*
 * Gathers the signed-in user's orders, fills and position for one market into the overlays of its
 * chart. A single user value, null when nothing should be read, steers every account hook, and
 * orders already cancelled here are taken out at the end.
 */
import { useAuth } from '@/auth/authContext';
import { useTombstonedOids } from '@/core/overlay/useOverlay';
import { dexOf } from '@/lib/venueCoin';
import { useVenuePositionMeta } from '@/venue/account/useVenuePositionMeta';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';
import type { ChartOverlays } from './chartOverlays';
import { useChartFillMarkers } from './useChartFillMarkers';

interface MarketRoom {
  coin: string;
  /** Null while they are not known. */
  dexes: readonly string[] | null;
  szDecimals?: number;
  /** Somebody looks at the chart. */
  enabled: boolean;
}

const NO_DEXES: readonly string[] = [];

/** What the signed-in user has to do with a market; undefined while nobody is there. */
export function useMarketRoomChartOverlays({
  coin,
  dexes,
  szDecimals,
  enabled,
}: MarketRoom): ChartOverlays | undefined {
  const { mode, walletAddress } = useAuth();
  const user = mode === 'privy' && enabled && dexes ? (walletAddress ?? null) : null;
  const lanes = dexes ?? NO_DEXES;
  // The hooks run even without a user, since React needs the same hooks at each render; the early
  // return therefore comes after them.
  const { basicRows, triggers } = useVenueTriggerOrders(user, [dexOf(coin) ?? ''], user !== null);
  const position = useVenuePositionMeta(user, lanes).get(coin) ?? null;
  const markers = useChartFillMarkers(user, coin);
  const cancelled = useTombstonedOids();

  if (!user) return undefined;
  const isOpen = ({ oid }: { oid: number }) => !cancelled.has(String(oid));
  // Without prefs, layoutChartOverlays falls back to drawing all four kinds.
  return {
    basicRows: basicRows.filter(isOpen),
    triggers: triggers.filter(isOpen),
    markers,
    position,
    szDecimals,
  };
}
