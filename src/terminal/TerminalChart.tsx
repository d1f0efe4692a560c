import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useMarketRoomChartOverlays } from '@/chart/overlays/useMarketRoomChartOverlays';
import { ChartSheet, type ChartEntry } from '@/chart/sheet/ChartSheet';
import { pairLabel } from '@/lib/priceFormat';
import type { ShownMarketFacts } from '@/markets/useShownMarket';
import type { PositionList } from '@/positions/list/usePositionList';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import type { VenuePositionMeta } from '@/venue/account/positions';

interface TerminalChartProps {
  market: ShownMarketFacts;
  dexes: readonly string[] | null;
  positions: PositionList['positions'];
  target: () => number;
}

/** The chart below the ticket. */
export function TerminalChart({ market, dexes, positions, target }: TerminalChartProps) {
  const { t } = useTranslation('qel');
  const { symbol, coin, szDecimals } = market;
  const [isOpen, setIsOpen] = useState(false);
  const overlays = useMarketRoomChartOverlays({ coin, dexes, szDecimals, enabled: isOpen });
  return (
    <ChartSheet
      coin={coin}
      tradesSymbol={symbol}
      label={t('terminal.perpetualChart', { pair: pairLabel(symbol) })}
      onOpenFull={() => pushGuarded(`/qelmarket/${symbol}`)}
      target={target}
      entry={entryAtVenue(overlays?.position) ?? entryOf(positions, symbol)}
      overlays={overlays}
      onOpenChange={setIsOpen}
    />
  );
}

/** The backend's row may lag behind what was just added. */
const entryAtVenue = (position: VenuePositionMeta | null | undefined): ChartEntry | undefined =>
  position?.entryPx ? { px: position.entryPx, short: position.szi < 0 } : undefined;

function entryOf(positions: PositionList['positions'], symbol: string): ChartEntry | undefined {
  const row = positions.find((position) => position.row.symbol === symbol)?.row;
  const px = Number(row?.entryPrice);
  return row && px > 0 ? { px, short: row.side === 'short' } : undefined;
}
