import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { WithdrawalDetailView } from './withdrawalDetail';

const PROCESSING = {
  icon: 'time-outline',
  color: qel.accent,
  name: 'withdraw.statusProcessing',
} as const;
const LOOKS = {
  submitted: PROCESSING,
  confirmed: PROCESSING,
  arrived: { icon: 'checkmark-circle', color: qel.up, name: 'withdraw.statusCompleted' },
  stuck: { ...PROCESSING, name: 'withdraw.stateStuck' },
} as const;

/** Where a withdrawal stands, and what to expect. */
export function WithdrawalStage({
  stage,
  network,
}: Pick<WithdrawalDetailView, 'stage' | 'network'>) {
  const { t } = useTranslation('qel');
  const { icon, color, name } = LOOKS[stage];
  const explanations = {
    submitted: network === 'arbitrum' ? t('withdraw.arrivalNote') : null,
    confirmed: t('withdraw.detailConfirmed'),
    arrived: null,
    stuck: t('withdraw.detailStuck'),
  };
  const explanation = explanations[stage];
  return (
    <>
      <View role="status" style={styles.line}>
        <Ionicons name={icon} size={18} color={color} />
        <QText size={15} weight="med" color={color}>
          {t(name)}
        </QText>
      </View>
      {explanation && (
        <QText size={13} color={qel.sub} style={styles.centred}>
          {explanation}
        </QText>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  centred: { textAlign: 'center' },
});
