import { useIsFocused } from 'expo-router/react-navigation';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useWithdrawalPause } from '@/auth/identity/useWithdrawalPause';
import { WithdrawalPauseBanner } from '@/auth/identity/WithdrawalPauseBanner';
import { automaticSigningAllowed, useWalletKind } from '@/auth/wallet/walletKind';
import { releaseActiveMargin } from '@/execution/margin/activeMarginDex';
import { MARGIN_SWEEP_QUIET_MS } from '@/execution/margin/marginActivity';
import { useMarginSweep } from '@/execution/margin/useMarginSweep';
import { NETWORKS } from '@/funds/networks/networks';
import { backKey } from '@/platform/backKey';
import { useAccountMargin } from '@/portfolio/account/useAccountMargin';
import { notePageChange } from '@/ui/frame/pushGuarded';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { qel } from '@/ui/tokens';
import { AmountStep } from '../amount/AmountStep';
import { withdrawableOf } from '../amount/withdrawable';
import { AddressStep } from '../destination/AddressStep';
import { useDestination } from '../destination/useDestination';
import { WithdrawHeader } from './WithdrawHeader';

/** Where the USDC goes, and then how much of it. Nothing is sent from here. */
export function QelWithdraw() {
  const { t } = useTranslation('qel');
  const { status, walletAddress } = useAuth();
  const wallet = status === 'authenticated' ? walletAddress : undefined;
  const goBack = useGoBack('/qassets');
  const [isAtAmount, setIsAtAmount] = useState(false);
  const [amount, setAmount] = useState('');
  const { destination, checked, setAddress } = useDestination(wallet);
  const account = useAccountMargin();
  const withdrawable = withdrawableOf(account);
  const isSwept = automaticSigningAllowed(useWalletKind()) && withdrawable.hasBuilderFunds;
  // The Trade tab may still show a stock market, whose money would stay there.
  useEffect(releaseActiveMargin, []);
  useMarginSweep(isSwept, MARGIN_SWEEP_QUIET_MS);
  const pausedUntil = useWithdrawalPause();
  const network = destination.network && NETWORKS[destination.network];

  const toAddress = () => setIsAtAmount(false);
  function toAmount() {
    notePageChange();
    setIsAtAmount(true);
  }
  const isInFront = useIsFocused();
  useEffect(
    () => (isInFront && isAtAmount ? backKey.take(() => setIsAtAmount(false)) : undefined),
    [isInFront, isAtAmount],
  );

  const hint = {
    banner: pausedUntil !== null && <WithdrawalPauseBanner until={pausedUntil} />,
    isPaused: pausedUntil !== null,
  };
  return (
    <SafeScreenView style={styles.screen}>
      <WithdrawHeader
        title={t(isAtAmount ? 'withdraw.sendUsdc' : 'withdraw.enterAddress')}
        hasCoin={isAtAmount}
        onBack={isAtAmount ? toAddress : goBack}
      />
      {isAtAmount && network ? (
        <AmountStep
          {...hint}
          network={network}
          destination={checked}
          wallet={wallet}
          withdrawable={withdrawable}
          onReload={account.retry}
          amount={amount}
          onAmount={setAmount}
        />
      ) : (
        <AddressStep
          {...hint}
          destination={destination}
          checked={checked}
          onAddress={setAddress}
          onNext={toAmount}
        />
      )}
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: qel.bg } });
