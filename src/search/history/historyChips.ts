import { splitSymbol } from '@/lib/priceFormat';
import { spotPairName, type SpotMarket } from '@/spot/pairs/spotMarkets';
import type { SearchFeature } from '../features/features';
import { parseSearchHistoryEntry } from './historyEntries';

/** An earlier choice. Where it leads nowhere by itself, its label is searched for. */
export type HistoryChip = { entry: string; label: string } & (
  | { kind: 'market'; symbol: string }
  | { kind: 'pair'; index: number }
  | { kind: 'feature'; feature: SearchFeature }
  | { kind: 'text' }
);

interface KnownChoices {
  markets: readonly { symbol: string }[];
  /** None while spot trading is off. */
  pairs: readonly Pick<SpotMarket, 'index' | 'displayName' | 'quoteSymbol'>[];
  features: readonly SearchFeature[];
}

/** What is still there of the earlier choices. */
export const historyChips = (
  entries: readonly string[],
  known: KnownChoices,
  translate: (key: SearchFeature['title']) => string,
): HistoryChip[] => entries.flatMap((entry) => chipOf(entry, known, translate) ?? []);

function chipOf(
  entry: string,
  { markets, pairs, features }: KnownChoices,
  translate: (key: SearchFeature['title']) => string,
): HistoryChip | null {
  const label = splitSymbol(entry).base || entry;
  if (markets.some(({ symbol }) => symbol === entry)) {
    return { kind: 'market', entry, label, symbol: entry };
  }
  const choice = parseSearchHistoryEntry(entry);
  if (choice.kind === 'text') return { kind: 'text', entry, label };
  if (choice.kind === 'spot') {
    const pair = pairs.find(({ index }) => index === choice.index);
    return pair ? { kind: 'pair', entry, label: spotPairName(pair), index: pair.index } : null;
  }
  const feature = features.find(({ id }) => id === choice.id);
  return feature ? { kind: 'feature', entry, label: translate(feature.title), feature } : null;
}
