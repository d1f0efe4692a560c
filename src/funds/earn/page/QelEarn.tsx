import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { useHideBalance } from '@/portfolio/balances/hideBalance';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { drawnPhase } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { qel } from '@/ui/tokens';
import {
  useHlUnifiedMargin,
  type UnifiedMargin,
} from '@/venue/account/balances/useHlUnifiedMargin';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { useEarnProgress } from '../action/earnProgress';
import { totalEarnedUsdc, usdcReserve } from '../figures/earnFigures';
import { useEarnAccount, type EarnAccount } from '../figures/useEarnAccount';
import { useEarnFlows, useEarnReserves, useEarnSummary } from '../reads/earnReads';
import { EarnUnavailable } from '../views/EarnUnavailable';
import { EarnFigures } from './EarnFigures';
import { EarnForm } from './EarnForm';
import { EarnProduct } from './EarnProduct';
import { EarnSkeleton } from './EarnSkeleton';
import { useEarnConfirm } from './useEarnConfirm';

const LOOK_EVERY_MS = 10_000;

/** What the user's idle USDC earns, and the way to lend it or take it back. */
export function QelEarn() {
  return (
    <ScreenHoldProvider>
      <Page />
    </ScreenHoldProvider>
  );
}

function Page() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qassets');
  const { status, walletAddress } = useAuth();
  const wallet = (status === 'authenticated' && walletAddress) || null;
  const account = useEarnAccount(wallet, LOOK_EVERY_MS);
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader
          title={t('earn.title')}
          onBack={goBack}
          right={
            account.isOn && (
              <Touchable
                role="button"
                aria-label={t('earn.earnings')}
                onPress={() => pushGuarded('/qelearn-history')}
                hitSlop={12}
              >
                <Ionicons name="time-outline" size={22} color={qel.text} />
              </Touchable>
            )
          }
        />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        {account.isOn ? (
          <Product wallet={wallet} account={account} />
        ) : (
          <EarnUnavailable account={account}>
            <EarnSkeleton />
          </EarnUnavailable>
        )}
      </SteadyScroll>
    </SafeScreenView>
  );
}

function Product({ wallet, account }: { wallet: string | null; account: EarnAccount }) {
  const [hidden, setHidden] = useHideBalance();
  const [isOpen, setIsOpen] = useState(false);
  const reserves = useLoadPhase(useEarnReserves());
  const lent = useLoadPhase({ ...account, data: account.state }, { selfRereads: true });
  const summary = useLoadPhase(useEarnSummary(wallet !== null));
  const flows = useLoadPhase(useEarnFlows(wallet));
  const margin = useHlUnifiedMargin(wallet, []);
  const progress = useEarnProgress(wallet);
  const confirm = useEarnConfirm();

  const rate = usdcReserve(reserves.data)?.supplyYearlyRate;
  const supplied = wallet ? account.supplied : null;
  const yesterday = summary.data?.yesterday.earnings;
  const failed = [reserves, lent, summary, flows].filter(({ phase }) => phase === 'failed');
  return (
    <>
      <EarnFigures
        supplied={supplied}
        yesterday={yesterday === undefined ? null : Number(yesterday)}
        total={totalEarnedUsdc(account.state, flows.data)}
        hidden={hidden}
        onToggleHidden={() => setHidden(!hidden)}
      />
      <EarnProduct
        yearlyRate={rate}
        isRateAwaited={rate === undefined && drawnPhase(reserves) === 'placeholder'}
        supplied={supplied}
        hidden={hidden}
        onPress={() => setIsOpen(true)}
      />
      {failed.length > 0 && (
        <StateSlot
          phase="failed"
          minHeight={40}
          retrying={failed.some(({ retrying }) => retrying)}
          onRetry={() => failed.forEach(({ retry }) => retry())}
        />
      )}
      <SheetModal open={isOpen} onClose={() => setIsOpen(false)}>
        <EarnForm
          key={wallet}
          wallet={wallet}
          supplyYearlyRate={rate}
          subscribeMax={lendableUsdc(margin)}
          redeemMax={supplied}
          canSubscribe={account.isOffered}
          busy={progress?.status === 'running'}
          onConfirm={(request) => {
            confirm(request);
            setIsOpen(false);
          }}
        />
      </SheetModal>
    </>
  );
}

/** Null while it is not known. */
function lendableUsdc({ balances, ready, main }: UnifiedMargin): number | null {
  const free = balances.model === 'unified' ? balances.available : ready && main?.withdrawable;
  return typeof free === 'number' ? Math.max(0, free) : null;
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 24, padding: 16 },
});
