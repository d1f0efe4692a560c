import type { AssetRow } from '@/markets/rows/assetRow';

/** A short notice of what is unusual at a market. */
export interface AnomalySignal {
  id: string;
  kind: 'move-up' | 'move-down' | 'funding-negative' | 'oi-spike';
  symbol: string;
  sentence: string;
  /** The same in a few letters. */
  chip: string;
}

/** In percent, within 24 hours. */
const MOVE_SIGNAL_MIN_PCT = 5;
/** Open interest as a multiple of the day's volume. */
const OI_SPIKE_ABOVE = 1.5;

/** Large moves, then negative funding, then much open interest for little trade: the strongest first. */
export const signalsFromAssets = (assets: readonly AssetRow[]): AnomalySignal[] => [
  ...strongest(assets, 3, movePct, (pct) => pct >= MOVE_SIGNAL_MIN_PCT).map(moveSignal),
  ...strongest(assets, 2, paidToLongs, (rate) => rate > 0).map(fundingSignal),
  ...strongest(assets, 2, oiPerVolume, (multiple) => multiple > OI_SPIKE_ABOVE).map(oiSignal),
];

const movePct = ({ change24hPct }: AssetRow) => Math.abs(change24hPct);
const paidToLongs = ({ fundingRate = 0 }: AssetRow) => -fundingRate;
const oiPerVolume = ({ openInterest = NaN, volume = NaN }: AssetRow) => openInterest / volume;

/** Rows of the same figure keep their order. */
const strongest = (
  assets: readonly AssetRow[],
  most: number,
  figureOf: (row: AssetRow) => number,
  isStrong: (figure: number) => boolean,
): AssetRow[] =>
  assets
    .filter((row) => isStrong(figureOf(row)))
    // Two infinite figures have no difference.
    .sort((one, other) => figureOf(other) - figureOf(one) || 0)
    .slice(0, most);

function moveSignal(row: AssetRow): AnomalySignal {
  const { symbol } = row;
  const isUp = row.change24hPct >= 0;
  return {
    id: `move:${symbol}`,
    kind: isUp ? 'move-up' : 'move-down',
    symbol,
    sentence: `${symbol} ${isUp ? 'up' : 'down'} ${movePct(row).toFixed(2)}% in 24h`,
    chip: `${symbol} ${isUp ? '▲' : '▼'}${movePct(row).toFixed(1)}%`,
  };
}

const fundingSignal = ({ symbol }: AssetRow): AnomalySignal => ({
  id: `funding:${symbol}`,
  kind: 'funding-negative',
  symbol,
  sentence: `${symbol} funding is negative`,
  chip: `${symbol} funding ▼`,
});

const oiSignal = ({ symbol }: AssetRow): AnomalySignal => ({
  id: `oi:${symbol}`,
  kind: 'oi-spike',
  symbol,
  sentence: `${symbol} open interest is elevated`,
  chip: `${symbol} OI ▲`,
});
