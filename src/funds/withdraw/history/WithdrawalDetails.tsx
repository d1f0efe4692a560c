import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { NETWORKS } from '@/funds/networks/networks';
import { fmtDateTime } from '@/lib/timeFormat';
import { CopyIconButton } from '@/ui/controls/CopyIconButton';
import { Touchable } from '@/ui/controls/Touchable';
import { Divider } from '@/ui/Divider';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { DetailRow } from './DetailRow';
import { fmtWithdrawAmount } from './fmtWithdrawAmount';
import { TxidValue } from './TxidValue';
import { WhySheet } from './WhySheet';
import { withdrawalAmounts, type WithdrawalDetailView } from './withdrawalDetail';
import { WithdrawalStage } from './WithdrawalStage';

export function WithdrawalDetails({ view }: { view: WithdrawalDetailView }) {
  const { t } = useTranslation('qel');
  const [isWhyOpen, setIsWhyOpen] = useState(false);
  const { network, destAddress, hash, feeUsdc, createdAtMs } = view;
  const { received, debited } = withdrawalAmounts(view);
  const usdc = (amount: string) => `${fmtWithdrawAmount(amount)} USDC`;

  return (
    <>
      <View style={styles.hero}>
        <QText size={30} weight="semi" role="heading" style={styles.centred}>
          −{usdc(received)}
        </QText>
        <WithdrawalStage {...view} />
        <Touchable role="button" hitSlop={10} onPress={() => setIsWhyOpen(true)}>
          <QText size={13} color={qel.accent}>
            {t('withdraw.whyNotArrived')}
          </QText>
        </Touchable>
      </View>
      <Divider />
      <View style={styles.rows}>
        <DetailRow name={t('withdraw.network')} value={NETWORKS[network].name} />
        <DetailRow
          name={t('withdraw.address')}
          value={destAddress}
          action={<CopyIconButton value={destAddress} label={t('withdraw.copyAddress')} />}
        />
        {hash && (
          <DetailRow
            name={t('withdraw.detailTxid')}
            value={<TxidValue network={network} hash={hash} />}
            action={<CopyIconButton value={hash} label={t('withdraw.copyTxid')} />}
          />
        )}
        <DetailRow name={t('withdraw.amount')} value={usdc(debited)} />
        <DetailRow
          name={t(network === 'hyperliquid' ? 'withdraw.hlActivationFee' : 'withdraw.networkFee')}
          value={feeUsdc === null ? '—' : usdc(feeUsdc)}
        />
        <DetailRow name={t('withdraw.detailWallet')} value={t('withdraw.walletFutures')} />
        <DetailRow name={t('withdraw.detailDate')} value={fmtDateTime(createdAtMs)} />
      </View>
      <WhySheet networks={[network]} open={isWhyOpen} onClose={() => setIsWhyOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 10, paddingVertical: 20 },
  centred: { textAlign: 'center' },
  rows: { gap: 16, paddingVertical: 20 },
});
