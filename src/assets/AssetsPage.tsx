import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { queryKeys } from '@/core/cache/queryKeys';
import { TransferSheet } from '@/funds/transfers/TransferSheet';
import { usePullToRefresh } from '@/portfolio/balances/usePullToRefresh';
import { AccountHero } from '@/portfolio/worth/AccountHero';
import { useAccountWorth } from '@/portfolio/worth/useAccountWorth';
import { PREVIEW } from '@/settings/auth';
import { useSpotEnabledView } from '@/spot/flags/useSpotFlags';
import { deriveSpotHoldings } from '@/spot/holdings/spotHoldings';
import { SpotHoldingsSection } from '@/spot/holdings/SpotHoldingsSection';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { PullToRefresh } from '@/ui/loading/PullToRefresh';
import { QText } from '@/ui/QText';
import { qel, spacing } from '@/ui/tokens';
import { hasNoFigures, spotPerpTransferOffered } from '@/venue/account/mode/accountMode';
import { AssetActions } from './AssetActions';
import { HistoryButton } from './HistoryButton';
import { OpenPositions } from './positions/OpenPositions';
import { UsdcCard } from './UsdcCard';

/** What the user owns, and what today has brought. What moves with the market draws itself. */
export function AssetsPage({ onDeposit }: { onDeposit: () => void }) {
  const worth = useAccountWorth();
  const { margin, spot, earn, phase, hidden } = worth;
  const { refreshing, onRefresh } = usePullToRefresh([queryKeys.markets]);
  const isSpotOn = useSpotEnabledView();
  const { mode, status, walletAddress } = useAuth();
  const wallet = (status === 'authenticated' && walletAddress) || null;
  const { model, modeStale } = margin.balances;
  // Of these accounts there is no snapshot whose coins could be shown.
  const readsForItself =
    !margin.account && (hasNoFigures(model) || (model === 'unknown' && modeStale));

  const { spotRows } = margin.account ?? {};
  // Without their prices the coins are still there.
  const unpriced = spot.failed && spotRows ? deriveSpotHoldings(spotRows, new Map()) : null;

  const [isTransferring, setIsTransferring] = useState(false);
  const canTransfer = spotPerpTransferOffered(model);
  const transfer = canTransfer ? () => setIsTransferring(true) : null;
  // Also while the wallet is not known yet, or the venue does not answer: a place that closed then would
  // open again, and move the buttons beside it.
  const isModelAwaited = mode === 'privy' && status === 'authenticated' && model === 'unknown';

  return (
    <>
      <SteadyScroll
        contentContainerStyle={styles.content}
        refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
      >
        <AccountHero {...worth} unit="USDC">
          <HistoryButton />
        </AccountHero>
        <AssetActions
          onDeposit={onDeposit}
          hasEarn={earn.isKnown || earn.isError ? earn.isOn : undefined}
          onTransfer={isModelAwaited ? undefined : transfer}
        />
        <UsdcCard
          margin={margin}
          earn={earn}
          wallet={wallet}
          phase={phase}
          hidden={hidden}
          onTransfer={transfer}
        />
        <OpenPositions margin={margin} isAccountFailed={worth.failure !== null} hidden={hidden} />
        {isSpotOn && (
          <SpotHoldingsSection
            walletAddress={wallet}
            hidden={hidden}
            holdings={readsForItself ? undefined : (spot.holdings ?? unpriced)}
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
