import { priceDecimals } from '@/lib/priceFormat';
import { colors } from '@/ui/tokens';
import type { Candles } from '@/venue/candles/candle';

/** Prices of a trade that the chart marks. */
export interface ChartRisk {
  entry?: number;
  liq?: number;
  tp?: number;
  sl?: number;
}

interface PriceLine {
  price: number;
  color: string;
  title: string;
}

interface EntryMarker {
  time: number;
  price: number;
  /** Address of a picture. */
  img: string;
}

/** What the chart's page draws. */
export interface ChartData {
  candles: Candles;
  /** In which prices are written. */
  decimals: number;
  lines: readonly PriceLine[];
  entry: EntryMarker | null;
}

interface ChartParts {
  candles: Candles;
  szDecimals?: number;
  risk?: ChartRisk | null;
  /** Address of the picture that is pinned at the entry price. */
  entryAvatar?: string | null;
}

/** How far into the candles the picture stands. */
const ENTRY_SHARE = 0.12;

const LINES = [
  ['entry', 'Entry', colors.text.secondary],
  ['liq', 'Liq', colors.margin.danger],
  ['tp', 'TP', colors.pnl.profit],
  ['sl', 'SL', colors.pnl.loss],
] as const;

export const hasEntryMarker = ({ risk, entryAvatar }: Omit<ChartParts, 'candles'>): boolean =>
  Boolean(entryAvatar) && risk?.entry !== undefined;

export function chartData({ candles, szDecimals, risk, entryAvatar }: ChartParts): ChartData {
  const time = candles[Math.floor(ENTRY_SHARE * candles.length)]?.time;
  const entry = risk?.entry;
  return {
    candles,
    decimals: priceDecimals(candles.at(-1)?.close ?? NaN, szDecimals),
    lines: LINES.flatMap(([name, title, color]) => {
      const price = risk?.[name];
      return price ? [{ price, color, title }] : [];
    }),
    entry:
      entryAvatar && entry !== undefined && time !== undefined
        ? { time, price: entry, img: entryAvatar }
        : null,
  };
}
