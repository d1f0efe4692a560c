import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { hasContent } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { useStableCallback } from '@/ui/useStableCallback';
import { useMarketTags } from '../icons/useMarketTags';
import { PriceStoreKeeper } from '../PriceStoreKeeper';
import { symbolOf } from '../rows/assetRow';
import {
  ALL_TAB_INDEX,
  buildMarketTabs,
  isTabUnknown,
  TAB_FOR_CATEGORY,
  type MarketTabKey,
} from '../rows/marketTabs';
import { useLiveMarketRows } from '../rows/useLiveMarketRows';
import { useMarketsRead } from '../rows/useMarketsRead';
import { categoriesPresent, marketCategory } from '../tags/marketCategory';
import { dexesOf } from '../universe';
import { PerpLine } from './PerpLine';
import { PickerList } from './PickerList';
import type { PickerSearch } from './PickerSheet';
import { usePickerRows } from './usePickerRows';

interface PairPickerProps {
  /** False while the picker slides away. */
  open: boolean;
  /** The symbol of the market on screen. */
  current: string;
  search: PickerSearch;
  onSelect: (symbol: string) => void;
  onAhead?: (symbol: string) => void;
}

/** The list of all perpetual markets, from its opening until it has left the screen. */
export function PairPicker({ open, current, search, onSelect, onAhead }: PairPickerProps) {
  const { t } = useTranslation('qel');
  const { query, sort } = search;
  const { assets } = useLiveMarketRows(false);
  const { phase, retry, retrying } = useLoadPhase(useMarketsRead({ assets }));

  const tags = useMarketTags();
  const [openedOn] = useState(current);
  const [chosenTab, setChosenTab] = useState<MarketTabKey | null>(null);
  const tabs = buildMarketTabs(
    categoriesPresent(
      assets.map(({ symbol }) => symbol),
      tags,
    ),
  );
  const wishedTab = chosenTab ?? TAB_FOR_CATEGORY[marketCategory(openedOn, tags)];
  const wishedIndex = tabs.findIndex(({ key }) => key === wishedTab);
  const activeTab = wishedIndex < 0 ? ALL_TAB_INDEX : wishedIndex;
  const tab = tabs[activeTab]!.key;

  const { rows, arranged } = usePickerRows(assets, tags, { tab, query, sort });
  const pick = useStableCallback((symbol: string) => {
    // A second tap meets a picker that is already leaving.
    if (open) onSelect(symbol);
  });
  const emptyPhase = isTabUnknown(tab, tags) ? 'placeholder' : 'empty';
  const isUnstarred = tab === 'favorites' && query.trim() === '';

  return (
    <>
      <PickerList
        open={open}
        search={search}
        tabs={tabs.map(({ key, labelKey }) =>
          t(key === 'favorites' ? 'sheets.favorites' : labelKey),
        )}
        activeTab={activeTab}
        onTab={(index) => setChosenTab(tabs[index]!.key)}
        rows={rows}
        arranged={arranged}
        keyOf={symbolOf}
        coinOf={symbolOf}
        renderRow={(row) => (
          <PerpLine
            listed={row}
            isCurrent={row.symbol === current}
            isStale={phase === 'stale'}
            onPick={pick}
            onAhead={onAhead}
          />
        )}
        slot={{
          phase: hasContent(phase) ? emptyPhase : phase,
          onRetry: retry,
          retrying,
          empty: { line: t(isUnstarred ? 'sheets.noFavorites' : 'sheets.noMarketsMatch') },
        }}
      />
      {open && <PriceStoreKeeper dexes={dexesOf(assets)} />}
    </>
  );
}
