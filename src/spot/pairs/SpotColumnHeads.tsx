import { useTranslation } from 'react-i18next';
import { ColumnHeads } from '@/markets/rows/ColumnHeads';
import { marketColumns } from '@/markets/rows/MarketLine';
import { SortHead } from '@/markets/rows/SortHead';
import type { SpotSortKey } from './sortSpotMarkets';
import type { SpotSort } from './spotTabs';

interface SpotColumnHeadsProps {
  /** The order of the rows; null for one that no column tells. */
  sort: SpotSort | null;
  onTap: (key: SpotSortKey) => void;
}

export function SpotColumnHeads({ sort, onTap }: SpotColumnHeadsProps) {
  const { t } = useTranslation('qel');
  return (
    <ColumnHeads sort={sort} onTap={onTap}>
      <SortHead
        title={t('markets.chg24hPct')}
        dir={sort?.key === 'change' ? sort.dir : null}
        onPress={() => onTap('change')}
        style={marketColumns.figure}
      />
    </ColumnHeads>
  );
}
