import { Keyboard } from 'react-native';
import { openMarketPage } from '@/chart/intervals/openMarketPage';
import { openSpotPair } from '@/spot/pairs/openSpotPair';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import type { SearchFeature } from '../features/features';
import { featureHistoryEntry, spotHistoryEntry } from './historyEntries';
import { useSearchHistory } from './useSearchHistory';

/* What was found is remembered, and opens above the search. */

export function pickMarket(symbol: string): void {
  leaveFor(symbol);
  openMarketPage(symbol);
}

export function pickPair(index: number): void {
  leaveFor(spotHistoryEntry(index));
  openSpotPair(index);
}

export function pickFeature({ id, route }: SearchFeature): void {
  leaveFor(featureHistoryEntry(id));
  pushGuarded(route);
}

function leaveFor(entry: string): void {
  useSearchHistory.getState().add(entry);
  Keyboard.dismiss();
}
