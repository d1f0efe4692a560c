import { useState } from 'react';
import { RefreshControl, StyleSheet } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { queryKeys } from '@/core/cache/queryKeys';
import { TransferSheet } from '@/funds/transfers/TransferSheet';
import { heroTotal } from '@/portfolio/account/heroTotal';
import { useAccountMargin } from '@/portfolio/account/useAccountMargin';
import { useAccountSpot } from '@/portfolio/account/useAccountSpot';
import { useHideBalance } from '@/portfolio/balances/hideBalance';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { PREVIEW } from '@/settings/auth';
import { useSpotEnabledView } from '@/spot/flags/useSpotFlags';
import { SpotHoldingsSection } from '@/spot/holdings/SpotHoldingsSection';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { drawnPhase } from '@/ui/loading/loadPhase';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel, spacing } from '@/ui/tokens';
import { spotPerpTransferOffered } from '@/venue/account/mode/accountMode';
import { accountLoad } from './accountLoad';
import { AssetActions } from './AssetActions';
import { AccountHero } from './hero/AccountHero';
import { NO_EARN } from './noEarn';
import { OpenPositions } from './positions/OpenPositions';
import { UsdcCard } from './UsdcCard';

/** What the user owns, and what today has brought. What moves with the market draws itself. */
export function AssetsPage({ onDeposit }: { onDeposit: () => void }) {
  const margin = useAccountMargin({ history: true });
  const spot = useAccountSpot(margin.account);
  const [hidden, setHidden] = useHideBalance();
  const { refreshing, onRefresh } = usePullToRefresh([queryKeys.markets]);

  const { account } = margin;
  const polled = {
    snapshot: account,
    held: account?.stale ?? false,
    equity: account?.equity ?? null,
  };
  const load = useLoadPhase(accountLoad(margin, spot, heroTotal(polled, spot, NO_EARN)), {
    selfRereads: true,
  });
  const isSpotOn = useSpotEnabledView();
  const { status, walletAddress } = useAuth();
  const wallet = (status === 'authenticated' && walletAddress) || null;
  const { model, modeStale } = margin.balances;
  // Of these accounts there is no snapshot whose coins could be shown.
  const readsForItself = !account && (model === 'portfolio' || (model === 'unknown' && modeStale));
  const hasNoFigures = model === 'portfolio';
  const phase = hidden || hasNoFigures ? 'ready' : drawnPhase(load);
  const isFailed = !hidden && !hasNoFigures && load.phase === 'failed';

  const [isTransferring, setIsTransferring] = useState(false);
  const canTransfer = spotPerpTransferOffered(model);
  const transfer = canTransfer ? () => setIsTransferring(true) : null;
  const isModelAwaited = wallet !== null && model === 'unknown' && !modeStale && !margin.error;

  return (
    <>
      <SteadyScroll
        contentContainerStyle={styles.content}
        refreshControl={
          <RefreshControl refreshing={refreshing} onRefresh={onRefresh} tintColor={qel.sub} />
        }
      >
        <AccountHero
          margin={margin}
          spot={spot}
          phase={phase}
          failure={isFailed ? load : null}
          hidden={hidden}
          onToggleHidden={() => setHidden(!hidden)}
        />
        <AssetActions onDeposit={onDeposit} onTransfer={isModelAwaited ? undefined : transfer} />
        <UsdcCard
          margin={margin}
          wallet={wallet}
          phase={phase}
          hidden={hidden}
          onTransfer={transfer}
        />
        <OpenPositions margin={margin} isAccountFailed={isFailed} hidden={hidden} />
        {isSpotOn && (
          <SpotHoldingsSection
            walletAddress={wallet}
            hidden={hidden}
            holdings={readsForItself ? undefined : spot.holdings}
          />
        )}
        {PREVIEW && (
          <QText size={11} color={qel.muted} style={styles.build}>
            Build dev
          </QText>
        )}
      </SteadyScroll>
      <TransferSheet
        open={isTransferring && canTransfer}
        onClose={() => setIsTransferring(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: {
    paddingHorizontal: spacing.gutter,
    paddingTop: spacing.md,
    paddingBottom: spacing.xxl,
    gap: spacing.lg,
  },
  build: { textAlign: 'center' },
});
