import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { AssetsHistoryHeader } from '@/funds/history/AssetsHistoryHeader';
import { HistoryList } from '@/funds/history/HistoryList';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Skel } from '@/ui/loading/Skel';
import { StateSlot } from '@/ui/loading/StateSlot';
import { qel } from '@/ui/tokens';
import { hasNoFigures } from '@/venue/account/mode/accountMode';
import { useAccountModeSnapshot } from '@/venue/account/mode/useAccountModeSnapshot';
import { DepositRowView } from './DepositRowView';
import { useDepositHistory } from './useDepositHistory';
import { useDepositSigning } from './useDepositSigning';

const SKELETON_HEIGHT = 370;

/** All USDC that has come or is coming, and what has become of it. */
export function QelDepositHistory() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qdeposit');
  const { arrivals, readAt, rows, rereadArrivals, arrivalsLoad, ordersLoad } = useDepositHistory();
  const { mode } = useAccountModeSnapshot(useAuth().walletAddress);
  const hasOneBalance = mode === 'unified' || hasNoFigures(mode);
  const { phase, sign } = useDepositSigning(arrivals, readAt, rereadArrivals);

  return (
    <SafeScreenView style={styles.screen}>
      <AssetsHistoryHeader kind="deposit" onBack={goBack} />
      <HistoryList
        load={arrivalsLoad}
        data={rows}
        keyExtractor={(row) => row.key}
        renderItem={({ item }) => (
          <DepositRowView row={item} phase={phase} onSign={sign} hasOneBalance={hasOneBalance} />
        )}
        ListHeaderComponent={
          ordersLoad.phase === 'failed' ? (
            <StateSlot
              phase="failed"
              onRetry={ordersLoad.retry}
              retrying={ordersLoad.retrying}
              minHeight={44}
              gutter={0}
            >
              <Skel.Text width={96} />
            </StateSlot>
          ) : null
        }
        none={t('trades.noRecords')}
        skeletonHeight={SKELETON_HEIGHT}
      >
        {[104, 88, 104, 88, 104].map((width, index) => (
          <SkeletonRow key={index} width={width} />
        ))}
      </HistoryList>
    </SafeScreenView>
  );
}

const SkeletonRow = ({ width }: { width: number }) => (
  <View style={styles.skeletonRow}>
    <View style={styles.skeletonFacts}>
      <Skel.Text width={width} size={15} />
      <Skel.Text width={188} size={12} />
      <Skel.Text width={96} size={12} />
    </View>
    <Skel.Text width={72} size={13} />
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  skeletonRow: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 12 },
  skeletonFacts: { gap: 4 },
});
