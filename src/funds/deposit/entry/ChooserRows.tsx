import { useTranslation } from 'react-i18next';
import { fiatOnrampRowsVisible } from '@/funds/onramp/orders/fiatOnrampGate';
import type { PaymentMethod } from '@/funds/onramp/orders/onrampCalls';
import { payMethodLabel } from '@/funds/onramp/orders/payMethodLabel';
import { useFiatOnrampGate } from '@/funds/onramp/orders/useFiatOnrampGate';
import { FIAT_ROWS_ENABLED, PAY_ROW_ENABLED } from '@/settings/cardOffer';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { CRYPTO_DEPOSIT_ROUTE } from './addFunds';
import { RailRow } from './RailRow';

interface ChooserRowsProps {
  /** Before the way leads elsewhere. */
  onLeave: () => void;
  onBuy: (method: PaymentMethod) => void;
}

export function ChooserRows({ onLeave, onBuy }: ChooserRowsProps) {
  const { t } = useTranslation('qel');
  const canBuy = fiatOnrampRowsVisible(useFiatOnrampGate()) && FIAT_ROWS_ENABLED;
  // Told from below: rows that come late push the first one up, under a thumb that is on its way.
  const isSettled = useSettledRows(canBuy ? ['card', 'pay', 'crypto'] : ['crypto']);
  const pay = payMethodLabel();
  return (
    <>
      <RailRow
        title={t('sheets.crypto')}
        subtitle={t('deposit.rowCryptoSubtitle')}
        icon="qr-code-outline"
        onPress={() => {
          if (!isSettled('crypto')) return;
          onLeave();
          pushGuarded(CRYPTO_DEPOSIT_ROUTE);
        }}
      />
      {canBuy && PAY_ROW_ENABLED && (
        <RailRow
          title={pay}
          subtitle={t('deposit.rowPaySubtitle', { pay })}
          icon="phone-portrait-outline"
          onPress={() => isSettled('pay') && onBuy('pay')}
        />
      )}
      {canBuy && (
        <RailRow
          title={t('deposit.rowDebit')}
          subtitle={t('deposit.rowDebitSubtitle')}
          icon="card-outline"
          onPress={() => isSettled('card') && onBuy('card')}
        />
      )}
    </>
  );
}
