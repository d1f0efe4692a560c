import { useTranslation } from 'react-i18next';
import { NetworkOption } from '@/funds/networks/NetworkOption';
import type { NetworkInfo } from '@/funds/networks/networks';

interface NetworkChoiceProps {
  network: NetworkInfo;
  minDepositUsd: string;
  onPress: () => void;
}

export function NetworkChoice({ network, minDepositUsd, onPress }: NetworkChoiceProps) {
  const { t } = useTranslation('qel');
  const facts =
    network.id === 'hyperliquid'
      ? [t('networks.hyperliquidDepositCard')]
      : [t('networks.minDeposit', { min: minDepositUsd }), t(network.depositEtaKey)];
  return <NetworkOption network={network} facts={facts} onPress={onPress} />;
}
