/*
 * Draws the column heads above the perpetual lists, with the last column split into two touch
 * targets: the label opens a sheet to pick the figure, the glyph sorts by it. The figure lives in
 * the `useMarketsMetric` store, from which the rows read it too, while the sort belongs to the
 * parent and goes back through `onSort`. Only whether the sheet is open is kept here.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { ColumnHeads } from '@/markets/rows/ColumnHeads';
import { withColumnTapped } from '@/markets/rows/columnSort';
import { marketColumns } from '@/markets/rows/MarketLine';
import type { MarketSort } from '@/markets/rows/sortAssets';
import { SortGlyph } from '@/markets/rows/SortHead';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import { qel } from '@/ui/tokens';
import { MARKET_METRICS, METRIC_LABEL_KEY, useMarketsMetric } from '../rows/marketsMetric';

interface MarketHeadsProps {
  sort: MarketSort;
  onSort: (sort: MarketSort) => void;
}

/** Above the lists of perpetual markets. The last column shows the figure that the user picks. */
export function MarketHeads({ sort, onSort }: MarketHeadsProps) {
  const { t } = useTranslation('qel');
  const { metric, set } = useMarketsMetric();
  const [isPicking, setIsPicking] = useState(false);
  const label = t(METRIC_LABEL_KEY[metric]);
  // The plain heads and the glyph both come through here, so a tap on either derives the next sort
  // from the present one by the same rule.
  const tap = (key: MarketSort['key']) => onSort(withColumnTapped(sort, key));
  // Null unless the list is sorted by the figure on show: with `funding` picked and a sort by
  // `price`, the label stays in the weaker colour and the glyph is not selected.
  const dir = sort.key === metric ? sort.dir : null;
  return (
    <>
      <ColumnHeads sort={sort} onTap={tap}>
        <View style={[marketColumns.figure, styles.figure]}>
          <Touchable
            role="button"
            aria-label={label}
            aria-haspopup="dialog"
            onPress={() => setIsPicking(true)}
            hitSlop={{ top: 10, bottom: 8, left: 8 }}
            style={styles.label}
          >
            <QText size={11} color={dir ? qel.text : qel.sub} numberOfLines={1}>
              {label}
            </QText>
            <Ionicons name="caret-down" size={8} color={qel.sub} aria-hidden />
          </Touchable>
          <Touchable
            role="button"
            aria-label={t('markets.sortBy', { column: label })}
            aria-selected={dir !== null}
            onPress={() => tap(metric)}
            hitSlop={{ top: 10, bottom: 8, right: 12 }}
            style={styles.glyph}
          >
            <SortGlyph dir={dir} />
          </Touchable>
        </View>
      </ColumnHeads>
      <ChoiceSheet
        open={isPicking}
        title={t('markets.tabData')}
        choices={MARKET_METRICS.map((id) => ({ id, label: t(METRIC_LABEL_KEY[id]) }))}
        current={metric}
        onSelect={(id) => {
          // The sort moves along with the figure. Otherwise a list sorted by `change` would keep
          // that order while the column shows `funding`.
          set(id);
          onSort({ key: id, dir: 'desc' });
        }}
        onClose={() => setIsPicking(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  figure: { flexDirection: 'row', alignItems: 'center' },
  label: { flexDirection: 'row', alignItems: 'center', gap: 2, flexShrink: 1 },
  glyph: { paddingLeft: 6 },
});
