import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { qel } from '@/ui/tokens';

interface CompactButtonsProps {
  onExpand?: () => void;
  onCollapse?: () => void;
}

export function CompactButtons({ onExpand, onCollapse }: CompactButtonsProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.buttons}>
      <Touchable role="button" aria-label={t('chart.openFull')} hitSlop={8} onPress={onExpand}>
        <Ionicons name="expand-outline" size={16} color={qel.sub} />
      </Touchable>
      <Touchable role="button" aria-label={t('chart.collapse')} hitSlop={10} onPress={onCollapse}>
        <Ionicons name="chevron-down" size={18} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 20, marginLeft: 'auto', padding: 8 },
});
