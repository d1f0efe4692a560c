import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { releaseActiveMargin } from '@/execution/margin/activeMarginDex';
import { useDexLanes } from '@/markets/useDexLanes';
import { useHideBalance } from '@/portfolio/balances/hideBalance';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { drawnPhase } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { SheetModal } from '@/ui/sheets/SheetModal';
import { qel } from '@/ui/tokens';
import { openCrossValue, priceReserve } from '@/venue/account/balances/priceReserve';
import { useHlUnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { useEarnProgress } from '../action/earnProgress';
import { totalEarnedUsdc, usdcReserve } from '../figures/earnFigures';
import type { EarnAccount } from '../figures/useEarnAccount';
import { useEarnFlows, useEarnReserves, useEarnSummary } from '../reads/earnReads';
import { EarnPage } from '../views/EarnPage';
import { EarnFigures } from './EarnFigures';
import { EarnForm } from './EarnForm';
import { EarnProduct } from './EarnProduct';
import { EarnSkeleton } from './EarnSkeleton';
import { lendableUsdc } from './lendableUsdc';
import { useEarnConfirm } from './useEarnConfirm';

const LOOK_EVERY_MS = 10_000;

/** What the user's idle USDC earns, and the way to lend it or take it back. */
export function QelEarn() {
  const { t } = useTranslation('qel');
  // The Trade tab may still show a stock market, whose money could not be lent.
  useEffect(releaseActiveMargin, []);
  return (
    <EarnPage
      title={t('earn.title')}
      backTo="/qassets"
      everyMs={LOOK_EVERY_MS}
      right={
        <Touchable
          role="button"
          aria-label={t('earn.earnings')}
          onPress={() => pushGuarded('/qelearn-history')}
          hitSlop={12}
        >
          <Ionicons name="time-outline" size={22} color={qel.text} />
        </Touchable>
      }
      skeleton={<EarnSkeleton />}
      content={(wallet, account) => <Product wallet={wallet} account={account} />}
    />
  );
}

function Product({ wallet, account }: { wallet: string | null; account: EarnAccount }) {
  const [hidden] = useHideBalance();
  const [isOpen, setIsOpen] = useState(false);
  const reserves = useLoadPhase(useEarnReserves());
  const lent = useLoadPhase({ ...account, data: account.state }, { selfRereads: true });
  const summary = useLoadPhase(useEarnSummary(wallet !== null));
  const flows = useLoadPhase(useEarnFlows(wallet));
  const margin = useHlUnifiedMargin(wallet, useDexLanes() ?? []);
  const lendable = lendableUsdc(margin);
  const progress = useEarnProgress(wallet);
  const confirm = useEarnConfirm();

  const rate = usdcReserve(reserves.data)?.supplyYearlyRate;
  const supplied = wallet ? account.supplied : null;
  const yesterday = summary.data?.yesterday?.earnings;
  const failed = [reserves, lent, summary, flows].filter(({ phase }) => phase === 'failed');
  return (
    <>
      <EarnFigures
        supplied={supplied}
        yesterday={yesterday === undefined ? null : Number(yesterday)}
        total={totalEarnedUsdc(account.state, flows.data)}
        hidden={hidden && wallet !== null}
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
          subscribeMax={lendable}
          subscribeReserve={priceReserve(lendable ?? 0, openCrossValue(margin))}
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
