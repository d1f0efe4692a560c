import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Stands wherever a deposit would begin. */
export function DepositsRestricted() {
  const { t } = useTranslation('qel');
  return (
    <QText size={14} color={qel.sub} role="status" style={styles.notice}>
      {t('region.depositNotAvailable')}
    </QText>
  );
}

const styles = StyleSheet.create({
  notice: { textAlign: 'center', paddingHorizontal: 16, paddingVertical: 32 },
});
