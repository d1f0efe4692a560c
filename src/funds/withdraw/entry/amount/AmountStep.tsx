import { useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { NetworkInfo } from '@/funds/networks/networks';
import { useTransferQuote } from '@/funds/withdraw/sending/confirm/useTransferQuote';
import { AccentButton } from '@/ui/controls/AccentButton';
import { ProblemLine } from '@/ui/figures/ProblemLine';
import { Tag } from '@/ui/figures/Tag';
import { PageFoot } from '@/ui/frame/PageFoot';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { textLineHeight } from '@/ui/textSize';
import type { CheckedDestination } from '../destination/destination';
import { AmountField } from './AmountField';
import { AvailableRow } from './AvailableRow';
import { CautionInfo } from './CautionInfo';
import { ReceiveRows } from './ReceiveRows';
import type { Withdrawable } from './withdrawable';
import { maxAmountText, readWithdrawAmount } from './withdrawAmount';

interface AmountStepProps {
  network: NetworkInfo;
  destination: CheckedDestination;
  wallet: string | undefined;
  withdrawable: Withdrawable;
  onReload: () => void;
  amount: string;
  onAmount: (text: string) => void;
  /** Stands above all. */
  banner: ReactNode;
  isPaused: boolean;
}

export function AmountStep({
  network,
  destination: { address, lacksNetwork, isGood },
  wallet,
  withdrawable,
  onReload,
  amount,
  onAmount,
  banner,
  isPaused,
}: AmountStepProps) {
  const { t } = useTranslation('qel');
  const [isCautionOpen, setIsCautionOpen] = useState(false);
  const { usdc, reserve } = withdrawable;
  // Here the address is whole: typing it has cost no quote.
  const quote = useTransferQuote(
    { destination: address, amountUsdc: '', network: network.id },
    wallet,
  );
  const sendFee = network.id === 'hyperliquid' ? quote.shown?.feeUsdc : undefined;
  const { amountUsdc, problem, received } = readWithdrawAmount(amount, network, usdc);

  const problemText =
    problem === 'withdraw.belowMinimum'
      ? t(problem, { min: network.withdrawMinUsdc })
      : problem && t(problem);

  const review = () =>
    pushGuarded({
      pathname: '/qwithdraw-confirm',
      params: { dest: address, amount: amountUsdc, network: network.id },
    });

  return (
    <>
      <SteadyScroll endsAboveKeyboard contentContainerStyle={styles.content}>
        {banner}
        <View style={styles.kind}>
          <Tag text={t('withdraw.oneTime')} />
        </View>
        <AmountField value={amount} onChange={onAmount} />
        <View style={styles.problem}>
          <ProblemLine problem={problemText} />
        </View>
        <AvailableRow
          withdrawable={withdrawable}
          onReload={onReload}
          onMax={
            usdc === null || quote.isLoading
              ? null
              : () => onAmount(maxAmountText(usdc - reserve, Number(sendFee ?? 0)))
          }
        />
        <CautionInfo
          network={network}
          isOpen={isCautionOpen}
          onToggle={() => setIsCautionOpen(!isCautionOpen)}
        />
      </SteadyScroll>
      <PageFoot>
        <ReceiveRows network={network} sendFee={sendFee} received={received} />
        <ProblemLine problem={lacksNetwork && t('withdraw.selectNetworkFirst')} />
        <AccentButton
          title={t('withdraw.withdrawCta')}
          height={48}
          disabled={!isGood || isPaused || !amountUsdc || problem !== null}
          onPress={review}
        />
      </PageFoot>
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, padding: 16 },
  kind: { flexDirection: 'row' },
  // The line has its place: what stands below must not move while one types.
  problem: { minHeight: textLineHeight(11), marginVertical: -8 },
});
