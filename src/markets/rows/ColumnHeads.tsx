import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ColumnSort } from './columnSort';
import { marketColumns } from './MarketLine';
import { SortHead } from './SortHead';

interface ColumnHeadsProps {
  /** The order of the rows; null for one that no column tells. */
  sort: ColumnSort<string> | null;
  onTap: (key: 'volume' | 'price') => void;
  /** The head of the last column, in its place. */
  children: ReactNode;
}

/** Above the lists of the markets tab. */
export function ColumnHeads({ sort, onTap, children }: ColumnHeadsProps) {
  const { t } = useTranslation('qel');
  const column = (key: 'volume' | 'price') => ({
    dir: sort?.key === key ? sort.dir : null,
    onPress: () => onTap(key),
  });
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <SortHead
          {...column('volume')}
          prefix={`${t('markets.colName')} `}
          title={t('markets.colVol')}
          style={styles.volume}
        />
      </View>
      <SortHead {...column('price')} title={t('markets.lastPrice')} style={marketColumns.price} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 30, paddingHorizontal: 16 },
  name: { flex: 1, flexDirection: 'row' },
  volume: { flexShrink: 1 },
});
