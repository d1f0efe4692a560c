import { StyleSheet, View } from 'react-native';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { forgetKeptRows } from '@/portfolio/ledger/assetHistoryQuery';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import type { SpotHistoryRow } from '@/portfolio/ledger/spotLedgerRows';
import { useAssetHistory, useFundingHistory } from '@/portfolio/ledger/useAssetHistory';
import { useSpotFlags } from '@/spot/flags/useSpotFlags';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { asRead } from '@/ui/loading/loadPhase';
import { PullToRefresh } from '@/ui/loading/PullToRefresh';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { qel } from '@/ui/tokens';
import { useOwnWallet } from '../useOwnWallet';
import { AccountHead } from './AccountHead';
import { PerpLedger } from './PerpLedger';
import { SpotLedger } from './SpotLedger';

const NO_ROWS: AssetHistoryRow[] = [];
const NO_SPOT_ROWS: SpotHistoryRow[] = [];

/** The USDC of the perpetual account, and where it came from and went in 30 days. */
export function QelAssetDetail() {
  const goBack = useGoBack('/qassets');
  const wallet = useOwnWallet();
  const { spotEnabled } = useSpotFlags();
  const history = useAssetHistory(wallet);
  const { data } = history;
  const funding = useFundingHistory(wallet, 'month');
  const load = useLoadPhase(history);
  const perpRows = data && funding.data && withFunding(data.rows, funding.data.rows);
  const perpLoad = useLoadPhase(
    asRead({
      data: perpRows,
      loading: history.isFetching || funding.isFetching,
      error: history.error ?? funding.error,
      retry: () => Promise.all([history.refetch(), funding.refetch()]),
      updatedAt: history.dataUpdatedAt,
    }),
  );
  const { refreshing, onRefresh } = usePullToRefresh();

  function readMissing() {
    // What was only cut short goes on from where it is.
    if (wallet && data && data.refused + data.spotRefused > 0) forgetKeptRows(wallet);
    void history.refetch();
    if (funding.data?.complete === false) void funding.refetch();
  }

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.bar}>
        <QelHeader title="USDC" onBack={goBack} />
      </View>
      <SteadyScroll
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
        contentContainerStyle={styles.content}
      >
        <AccountHead />
        <PerpLedger
          rows={perpRows ?? NO_ROWS}
          load={perpLoad}
          isPartial={!!data?.isPartial || funding.data?.complete === false}
          onReadMissing={readMissing}
        />
        {spotEnabled && (
          <SpotLedger
            rows={data?.spotRows ?? NO_SPOT_ROWS}
            load={load}
            isPartial={data?.isSpotPartial ?? false}
            onReadMissing={readMissing}
          />
        )}
      </SteadyScroll>
    </SafeScreenView>
  );
}

/** The newest first. */
const withFunding = (
  ledger: readonly AssetHistoryRow[],
  funding: readonly AssetHistoryRow[],
): AssetHistoryRow[] => [...ledger, ...funding].sort((one, other) => other.time - one.time);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  bar: { paddingHorizontal: 16 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
});
