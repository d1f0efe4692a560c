import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { AssetsHistoryHeader } from '@/funds/history/AssetsHistoryHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { hasContent } from '@/ui/loading/loadPhase';
import { Skel } from '@/ui/loading/Skel';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DepositRowView } from './DepositRowView';
import { useDepositHistory } from './useDepositHistory';
import { useDepositSigning } from './useDepositSigning';

const SKELETON_HEIGHT = 370;

/** All USDC that has come or is coming, and what has become of it. */
export function QelDepositHistory() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qdeposit');
  const { arrivals, readAt, rows, rereadArrivals, arrivalsLoad, ordersLoad } = useDepositHistory();
  const { phase, sign } = useDepositSigning(arrivals, readAt, rereadArrivals);

  return (
    <SafeScreenView style={styles.screen}>
      <AssetsHistoryHeader kind="deposit" onBack={goBack} />
      <Dimmed on={arrivalsLoad.phase === 'stale'} style={styles.list}>
        <FlatList
          data={rows}
          keyExtractor={(row) => row.key}
          renderItem={({ item }) => <DepositRowView row={item} phase={phase} onSign={sign} />}
          contentContainerStyle={styles.content}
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
          ListEmptyComponent={
            hasContent(arrivalsLoad.phase) ? (
              <QText size={13} color={qel.sub} style={styles.none}>
                {t('trades.noRecords')}
              </QText>
            ) : (
              <StateSlot
                phase={arrivalsLoad.phase}
                onRetry={arrivalsLoad.retry}
                retrying={arrivalsLoad.retrying}
                minHeight={SKELETON_HEIGHT}
                gutter={0}
              >
                {[104, 88, 104, 88, 104].map((width, index) => (
                  <SkeletonRow key={index} width={width} />
                ))}
              </StateSlot>
            )
          }
        />
      </Dimmed>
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
  list: { flex: 1 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  none: { textAlign: 'center', paddingVertical: 64 },
  skeletonRow: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 12 },
  skeletonFacts: { gap: 4 },
});
