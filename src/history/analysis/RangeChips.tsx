import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { PNL_RANGES, type PnlRange } from './sums/pnlRange';

const LABELS = {
  '7D': 'pnl.range7d',
  '1M': 'pnl.range1m',
  '3M': 'pnl.range3m',
  '1Y': 'pnl.range1y',
} as const;

interface RangeChipsProps {
  range: PnlRange;
  onChoose: (range: PnlRange) => void;
}

export function RangeChips({ range, onChoose }: RangeChipsProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      {PNL_RANGES.map((each) => {
        const isChosen = each === range;
        return (
          <Touchable
            key={each}
            role="button"
            aria-label={t(LABELS[each])}
            aria-selected={isChosen}
            onPress={() => onChoose(each)}
            hitSlop={{ top: 6, bottom: 6, left: 4, right: 4 }}
            style={[styles.chip, isChosen && styles.chosen]}
          >
            <QText size={12} weight="med" color={isChosen ? qel.text : qel.sub}>
              {t(LABELS[each])}
            </QText>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  chip: {
    minWidth: 52,
    height: 32,
    paddingHorizontal: 12,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chosen: { backgroundColor: qel.input },
});
