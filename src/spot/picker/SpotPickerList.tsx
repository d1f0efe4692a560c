import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PickerList } from '@/markets/picker/PickerList';
import type { PickerSearch } from '@/markets/picker/PickerSheet';
import { useStableCallback } from '@/ui/useStableCallback';
import type { SpotMarket } from '../pairs/spotMarkets';
import { SpotLine } from './SpotLine';
import { useSpotPickerRows } from './useSpotPickerRows';

const TAB_KEYS = ['sheets.favorites', 'sheets.all'] as const;
const FAVORITES = 0;
const ALL = 1;

interface SpotPickerListProps {
  /** False while the picker slides away. */
  open: boolean;
  /** The index of the pair on screen. */
  current: number;
  markets: readonly SpotMarket[];
  search: PickerSearch;
  onSelect: (index: number) => void;
}

/** The list of all spot pairs, from its opening until it has left the screen. */
export function SpotPickerList({ open, current, markets, search, onSelect }: SpotPickerListProps) {
  const { t } = useTranslation('qel');
  const [tab, setTab] = useState(ALL);
  const isFavorites = tab === FAVORITES;
  const { rows, arranged } = useSpotPickerRows(markets, isFavorites, search);
  const pick = useStableCallback((index: number) => {
    // A second tap meets a picker that is already leaving.
    if (open) onSelect(index);
  });
  const isUnstarred = isFavorites && search.query.trim() === '';
  return (
    <PickerList
      open={open}
      search={search}
      tabs={TAB_KEYS.map((key) => t(key))}
      activeTab={tab}
      onTab={setTab}
      rows={rows}
      arranged={arranged}
      keyOf={({ index }) => String(index)}
      coinOf={({ wireCoin }) => wireCoin}
      renderRow={(market) => (
        <SpotLine listed={market} isCurrent={market.index === current} onPick={pick} />
      )}
      slot={{
        phase: 'empty',
        empty: { line: t(isUnstarred ? 'sheets.noFavorites' : 'sheets.noMarketsMatch') },
      }}
    />
  );
}
