/*
 * Lays out one strip of chips that scrolls sideways: the main indicators, a divider, then the sub
 * indicators. It holds no state: marks come from the props, and a press only reports the chip's
 * name, so nothing looks different until the parent passes new values.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { qel } from '@/ui/tokens';
import {
  MAIN_INDICATORS,
  SUB_INDICATORS,
  type MainIndicator,
  type SubIndicator,
} from '../model/mainStudies';
import { ChartChip } from './ChartChip';

interface IndicatorRowProps {
  /**
   * Several can be on at once, or none, so a press toggles one name.
   */
  mainInds: readonly MainIndicator[];
  onToggle: (name: MainIndicator) => void;
  /**
   * Exactly one name, so pressing another chip replaces it.
   */
  subInd: SubIndicator;
  onSubInd: (name: SubIndicator) => void;
}

export function IndicatorRow({ mainInds, onToggle, subInd, onSubInd }: IndicatorRowProps) {
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
      style={styles.strip}
    >
      {MAIN_INDICATORS.map((name) => (
        <ChartChip
          key={name}
          size={11}
          text={name}
          isSelected={mainInds.includes(name)}
          onPress={() => onToggle(name)}
        />
      ))}
      <View style={styles.divider} />
      {SUB_INDICATORS.map((name) => (
        <ChartChip
          key={name}
          size={11}
          text={name}
          isSelected={name === subInd}
          onPress={() => onSubInd(name)}
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  row: { alignItems: 'center', paddingHorizontal: 8 },
  divider: { width: 1, height: 12, marginHorizontal: 6, backgroundColor: qel.input },
});
