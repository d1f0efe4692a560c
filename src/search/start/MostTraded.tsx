import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { symbolOf, type AssetRow } from '@/markets/rows/assetRow';
import { DEFAULT_MARKET_SORT } from '@/markets/rows/marketTabParam';
import { sortAssets } from '@/markets/rows/sortAssets';
import { useHeldOrder, useHeldRows } from '@/markets/rows/useHeldOrder';
import { useOnScreenCoins } from '@/markets/rows/useOnScreenCoins';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import type { SearchLists } from '../lists/useSearchLists';
import { RANK_ROW_H, RankRow } from './RankRow';
import { SearchHead } from './SearchHead';
import { SkelRankRow } from './SkelRankRow';

const SHOWN = 5;

/** The main dex's markets that move the most money. */
export function MostTraded({ lists: { assets, marketsLoad } }: { lists: SearchLists }) {
  const { t } = useTranslation('qel');
  const order = useHeldOrder();
  const top = sortAssets(
    assets.filter(({ dex }) => !dex),
    DEFAULT_MARKET_SORT.key,
    DEFAULT_MARKET_SORT.dir,
  ).slice(0, SHOWN);
  const rows = useHeldRows(order, symbolOf, top, [], asTheyCome);
  useOnScreenCoins(rows.map(symbolOf));

  const { phase, retry, retrying } = marketsLoad;
  const hasHead = hasContent(phase) ? rows.length > 0 : phase !== 'failed' || retrying;
  return (
    <View {...order.listProps}>
      {hasHead && <SearchHead title={t('search.mostTraded')} />}
      <FadeAfterWait phase={phase}>
        {rows.map((row, index) => (
          <RankRow key={row.symbol} row={row} rank={index + 1} />
        ))}
      </FadeAfterWait>
      <StateSlot phase={phase} minHeight={SHOWN * RANK_ROW_H} onRetry={retry} retrying={retrying}>
        {Array.from({ length: SHOWN }, (_, index) => (
          <SkelRankRow key={index} />
        ))}
      </StateSlot>
    </View>
  );
}

const asTheyCome = (rows: readonly AssetRow[]) => rows;
