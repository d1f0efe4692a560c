import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { LiveValue } from '@/ui/loading/LiveValue';
import { TapToReload } from '@/ui/loading/TapToReload';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ExplainedName } from './ExplainedName';
import type { Withdrawable } from './withdrawable';
import { fmtAvailable } from './withdrawAmount';

interface AvailableRowProps {
  withdrawable: Withdrawable;
  onReload: () => void;
}

export function AvailableRow({
  withdrawable: { usdc, isStale, isAwaited, hasBuilderFunds },
  onReload,
}: AvailableRowProps) {
  const { t } = useTranslation('qel');
  const wait = useQuietStuck(isAwaited, onReload);
  return (
    <>
      {wait.stuck ? (
        <TapToReload size={12} onPress={wait.reload} />
      ) : (
        <View style={styles.row}>
          <ExplainedName
            name={t('withdraw.available')}
            explanation={t('withdraw.availableExplainer')}
          />
          <LiveValue
            size={13}
            value={usdc === null ? null : `${fmtAvailable(usdc)} USDC`}
            live={!isStale}
          />
        </View>
      )}
      {hasBuilderFunds && (
        <QText size={11} color={qel.sub}>
          {t('withdraw.hip3TransferFirst')}
        </QText>
      )}
    </>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
