import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

export function SideBadge({ isLong, label }: { isLong: boolean; label: string }) {
  const { t } = useTranslation('qel');
  return (
    <View
      role="img"
      aria-label={label}
      style={[styles.badge, { backgroundColor: isLong ? qel.up : qel.down }]}
    >
      <QText size={12} weight="semi" color="#FFFFFF">
        {t(isLong ? 'assets.sideBuyShort' : 'assets.sideSellShort')}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 20, height: 20, borderRadius: 4, alignItems: 'center', justifyContent: 'center' },
});
