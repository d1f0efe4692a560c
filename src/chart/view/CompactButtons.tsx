import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { qel } from '@/ui/tokens';

interface CompactButtonsProps {
  onExpand?: () => void;
  onCollapse?: () => void;
}

export function CompactButtons({ onExpand, onCollapse }: CompactButtonsProps) {
  return (
    <View style={styles.buttons}>
      <Touchable role="button" aria-label="Open full chart" hitSlop={8} onPress={onExpand}>
        <Ionicons name="expand-outline" size={16} color={qel.sub} />
      </Touchable>
      <Touchable role="button" aria-label="Collapse chart" hitSlop={10} onPress={onCollapse}>
        <Ionicons name="chevron-down" size={18} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 20, marginLeft: 'auto', padding: 8 },
});
