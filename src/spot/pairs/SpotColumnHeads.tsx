import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { marketColumns } from '@/markets/rows/MarketLine';
import { headStyles, SortHead } from '@/markets/rows/SortHead';
import type { SpotSortKey } from './sortSpotMarkets';
import type { SpotSort } from './spotTabs';

interface SpotColumnHeadsProps {
  /** The order of the rows; null for one that no column tells. */
  sort: SpotSort | null;
  onTap: (key: SpotSortKey) => void;
}

export function SpotColumnHeads({ sort, onTap }: SpotColumnHeadsProps) {
  const { t } = useTranslation('qel');
  const column = (key: SpotSortKey) => ({
    dir: sort?.key === key ? sort.dir : null,
    onPress: () => onTap(key),
  });
  return (
    <View style={headStyles.row}>
      <View style={headStyles.name}>
        <SortHead
          {...column('volume')}
          prefix={`${t('markets.colName')} `}
          title={t('markets.colVol')}
        />
      </View>
      <SortHead
        {...column('price')}
        title={t('markets.lastPrice')}
        style={[marketColumns.price, headStyles.right]}
      />
      <SortHead
        {...column('change')}
        title={t('markets.chg24hPct')}
        style={[marketColumns.figure, headStyles.right]}
      />
    </View>
  );
}
