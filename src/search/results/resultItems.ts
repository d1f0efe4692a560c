import type { AssetRow } from '@/markets/rows/assetRow';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import type { SearchFeature } from '../features/features';
import { featureHistoryEntry, spotHistoryEntry } from '../history/historyEntries';

const HEADS = {
  perps: 'search.perps',
  spot: 'markets.segSpot',
  functions: 'search.tabFunctions',
} as const;

export type ResultItem = { key: string } & (
  | { kind: 'head'; labelKey: (typeof HEADS)[keyof typeof HEADS] }
  | { kind: 'market'; row: AssetRow }
  | { kind: 'pair'; row: SpotRowView }
  | { kind: 'feature'; feature: SearchFeature }
);

interface Found {
  markets: readonly AssetRow[];
  pairs: readonly SpotRowView[];
  features: readonly SearchFeature[];
}

/** What was found, in groups. One without results has no head. */
export const resultItems = ({ markets, pairs, features }: Found): ResultItem[] => [
  ...group(
    'perps',
    markets.map((row) => ({ key: row.symbol, kind: 'market', row })),
  ),
  ...group(
    'spot',
    pairs.map((row) => ({ key: spotHistoryEntry(row.index), kind: 'pair', row })),
  ),
  ...group(
    'functions',
    features.map((feature) => ({ key: featureHistoryEntry(feature.id), kind: 'feature', feature })),
  ),
];

const group = (name: keyof typeof HEADS, items: ResultItem[]): ResultItem[] =>
  items.length === 0
    ? items
    : [{ key: `head-${name}`, kind: 'head', labelKey: HEADS[name] }, ...items];

/** Whose price a result follows; null for none. */
export function coinOfResult(item: ResultItem): string | null {
  if (item.kind === 'market') return item.row.symbol;
  return item.kind === 'pair' ? item.row.wireCoin : null;
}
