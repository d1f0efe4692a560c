/*
 * Draws the quick row of interval chips, and the chip that leads to the rest of the intervals.
 * Both take the chosen label from the parent and report presses back, keeping no state themselves.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { qel } from '@/ui/tokens';
import { LINE_LABEL, type IntervalItem } from '../intervals/intervals';
import { ChartChip } from './ChartChip';

interface IntervalRowProps {
  items: readonly IntervalItem[];
  /**
   * Compared with each item's label. If none matches, no chip in the row is marked.
   */
  selected: string;
  onSelect: (label: string) => void;
  /** At the right end, always in view. */
  children?: ReactNode;
}

export function IntervalRow({ items, selected, onSelect, children }: IntervalRowProps) {
  // Only the text of the line chip is translated. Its key, the comparison and the value handed to
  // `onSelect` stay the raw label, so a change of language doesn't touch the choice.
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.items}>
        {items.map(({ label }) => (
          <ChartChip
            key={label}
            text={label === LINE_LABEL ? t('chart.time') : label}
            isSelected={label === selected}
            onPress={() => onSelect(label)}
          />
        ))}
      </ScrollView>
      {children}
    </View>
  );
}

interface MoreIntervalsProps {
  /** The chosen interval, where the row doesn't show it. */
  selected: string | null;
  onPress: () => void;
}

export function MoreIntervals({ selected, onPress }: MoreIntervalsProps) {
  const { t } = useTranslation('qel');
  return (
    <ChartChip
      text={selected ?? t('chart.more')}
      label={t('chart.intervals')}
      isSelected={selected !== null}
      onPress={onPress}
    >
      <Ionicons name="caret-down" size={9} color={qel.sub} aria-hidden />
    </ChartChip>
  );
}

/**
 * The items may shrink but not grow, so a long row scrolls within what the children leave.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8 },
  items: { flexGrow: 0, flexShrink: 1 },
});
