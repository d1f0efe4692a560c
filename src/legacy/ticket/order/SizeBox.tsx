import { StyleSheet, View } from 'react-native';
import { fmtUsd } from '@/lib/numberFormat';
import { MOCK_TOTAL_VALUE } from '@/portfolio/preview/mockPortfolio';
import { Input } from '@/ui/controls/Input';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import { ToggleChip } from '../../kit/ToggleChip';
import type { SizeUnit } from './ticketEntries';

interface SizeBoxProps {
  symbol: string;
  size: string;
  unit: SizeUnit;
  isLive: boolean;
  onSize: (text: string) => void;
  onUnit: (unit: SizeUnit) => void;
}

export function SizeBox({ symbol, size, unit, isLive, onSize, onUnit }: SizeBoxProps) {
  const names = { usd: 'USD', asset: symbol, pct: '% of equity' };
  const chips = { ...names, pct: '% equity' };
  return (
    <View style={styles.column}>
      <Input
        mono
        label={`Size (${names[unit]})`}
        keyboardType="decimal-pad"
        value={size}
        onChangeText={onSize}
      />
      <View style={styles.chips}>
        {(['usd', 'asset', 'pct'] as const).map((one) => (
          <ToggleChip
            key={one}
            look="share"
            label={chips[one]}
            isOn={one === unit}
            disabled={one === 'pct' && isLive}
            onPress={() => onUnit(one)}
          />
        ))}
      </View>
      {unit === 'pct' && (
        <Text variant="caption">
          Simulated equity ≈ {fmtUsd(MOCK_TOTAL_VALUE)} — % sizing is mock until the live balance
          endpoint lands.
        </Text>
      )}
      {unit !== 'pct' && isLive && (
        <Text variant="caption">
          % of equity needs your live balance — available after the balance endpoint.
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.sm },
  chips: { flexDirection: 'row', gap: spacing.sm },
});
