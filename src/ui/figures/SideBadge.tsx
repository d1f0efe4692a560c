import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

export function SideBadge({ isLong, label }: { isLong: boolean; label: string }) {
  return (
    <View
      role="img"
      aria-label={label}
      style={[styles.badge, { backgroundColor: isLong ? qel.up : qel.down }]}
    >
      <QText size={12} weight="semi" color="#FFFFFF">
        {isLong ? 'B' : 'S'}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 20, height: 20, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
});
