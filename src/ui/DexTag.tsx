import { StyleSheet, View } from 'react-native';
import { QText } from './QText';
import { qel } from './tokens';

/** The name of a builder's exchange, beside a market's name. */
export function DexTag({ dex, size = 9 }: { dex: string; size?: number }) {
  return (
    <View style={styles.tag}>
      <QText size={size} weight="med" color={qel.accent} numberOfLines={1}>
        {dex}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: { backgroundColor: qel.input, borderRadius: 3, paddingHorizontal: 4, paddingVertical: 1 },
});
