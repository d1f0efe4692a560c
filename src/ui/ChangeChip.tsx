import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { QText } from './QText';
import { qel } from './tokens';

export interface ChangeChipProps {
  /** In percent. No change counts as up. */
  pct: number;
  width?: number;
  height?: number;
  size?: number;
}

export function ChangeChip({ pct, width = 76, height = 32, size = 13 }: ChangeChipProps) {
  return (
    <View style={[styles.chip, { width, height, backgroundColor: pct >= 0 ? qel.up : qel.down }]}>
      <QText size={size} weight="med" color="#FFFFFF" numberOfLines={1} adjustsFontSizeToFit>
        {fmtPct(pct)}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: { borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
});
