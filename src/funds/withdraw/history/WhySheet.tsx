import { useTranslation } from 'react-i18next';
import type { NetworkId } from '@/funds/networks/networks';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';

const REASONS = {
  arbitrum: 'withdraw.whyNotArrivedArbitrum',
  hyperliquid: 'withdraw.whyNotArrivedHl',
} as const;

interface WhySheetProps {
  networks: readonly NetworkId[];
  open: boolean;
  onClose: () => void;
}

/** Why a withdrawal on these networks may not have arrived yet. */
export function WhySheet({ networks, ...sheet }: WhySheetProps) {
  const { t } = useTranslation('qel');
  return (
    <ExplainerSheet
      {...sheet}
      title={t('withdraw.whyNotArrived')}
      body={networks.map((network) => t(REASONS[network])).join('\n\n')}
    />
  );
}
