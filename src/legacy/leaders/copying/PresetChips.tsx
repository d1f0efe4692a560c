import { StyleSheet, View } from 'react-native';
import { spacing } from '@/ui/tokens';
import { ToggleChip } from '../../kit/ToggleChip';
import { amountText, PRESETS } from './copyAmounts';

interface PresetChipsProps {
  amount: number;
  most: number;
  onPick: (text: string) => void;
}

export const PresetChips = ({ amount, most, onPick }: PresetChipsProps) => (
  <View style={styles.row}>
    {PRESETS.map(({ label, share }) => (
      <ToggleChip
        key={label}
        look="share"
        label={label}
        isOn={Math.abs(amount - most * share) <= 1}
        onPress={() => onPick(amountText(most * share))}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: spacing.sm } });
