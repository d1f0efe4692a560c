import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { formatHoldEnd } from './withdrawalHold';

export function WithdrawalPauseBanner({ until }: { until: string }) {
  const { t, i18n } = useTranslation('qel');
  return (
    <View role="status" style={styles.banner}>
      <Ionicons name="hourglass-outline" size={16} color={qel.accent} />
      <QText size={13} style={styles.text}>
        {t('withdraw.holdBody', { time: formatHoldEnd(until, i18n.language) })}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: qel.accentBg,
  },
  text: { flex: 1 },
});
