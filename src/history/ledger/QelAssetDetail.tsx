import { StyleSheet, View } from 'react-native';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { forgetKeptRows } from '@/portfolio/ledger/assetHistoryQuery';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import type { SpotHistoryRow } from '@/portfolio/ledger/spotLedgerRows';
import {
  useAssetHistory,
  useFundingHistory,
  useKnownFunding,
} from '@/portfolio/ledger/useAssetHistory';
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
/** Of most accounts it comes sooner. Of a large one it takes minutes: the rest does not wait for it. */
const FUNDING_DELAY_MS = 3000;

/** The USDC of the perpetual account, and where it came from and went in 30 days. */
export function QelAssetDetail() {
  const goBack = useGoBack('/qassets');
  const wallet = useOwnWallet();
  const { spotEnabled } = useSpotFlags();
  const history = useAssetHistory(wallet);
  const { data } = history;
  const load = useLoadPhase(history);
  const funding = useFundingHistory(wallet, 'month');
  const fundingOfWeek = useKnownFunding(wallet, 'week');
  const fundingLoad = useLoadPhase(funding, { delayMs: FUNDING_DELAY_MS });
  const isFundingNear = fundingLoad.phase === 'quiet';
  const fundingRows = (funding.data ?? fundingOfWeek)?.rows ?? [];
  const perpRows = data && !isFundingNear ? withFunding(data.rows, fundingRows) : undefined;
  const perpLoad = useLoadPhase(
    asRead({
      data: perpRows,
      loading: history.isFetching || isFundingNear,
      error: history.error,
      retry: history.refetch,
      updatedAt: history.dataUpdatedAt,
    }),
  );
  const { refreshing, onRefresh } = usePullToRefresh();

  function readMissing() {
    // What was only cut short goes on from where it is.
    if (wallet && data && data.refused + data.spotRefused > 0) forgetKeptRows(wallet);
    void history.refetch();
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
          funding={fundingLoad}
          isPartial={data?.isPartial ?? false}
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
