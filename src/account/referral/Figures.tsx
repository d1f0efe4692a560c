import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Side by side, each with its name below. */
export function Figures({ figures }: { figures: readonly (readonly [string, string])[] }) {
  return (
    <View style={styles.row}>
      {figures.map(([name, value]) => (
        <View key={name} style={styles.figure}>
          <QText size={16} weight="semi" numberOfLines={1} adjustsFontSizeToFit>
            {value}
          </QText>
          <QText size={12} color={qel.sub}>
            {name}
          </QText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  figure: { flex: 1, minWidth: 0, gap: 2 },
});
