import { StyleSheet, View } from 'react-native';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { forgetKeptRows } from '@/portfolio/ledger/assetHistoryQuery';
import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import type { SpotHistoryRow } from '@/portfolio/ledger/spotLedgerRows';
import { useAssetHistory } from '@/portfolio/ledger/useAssetHistory';
import { useSpotFlags } from '@/spot/flags/useSpotFlags';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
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
  const load = useLoadPhase(history);
  const { refreshing, onRefresh } = usePullToRefresh();
  const { data } = history;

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
          rows={data?.rows ?? NO_ROWS}
          load={load}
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

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  bar: { paddingHorizontal: 16 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
});
