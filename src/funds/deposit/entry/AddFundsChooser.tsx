import { lazy, Suspense, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import type { PaymentMethod } from '@/funds/onramp/orders/onrampCalls';
import { loadCashSheet } from '@/funds/onramp/sheet/loadCashSheet';
import { QText } from '@/ui/QText';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { ChooserRows } from './ChooserRows';
import { DepositsRestricted } from './DepositsRestricted';

const DepositCashSheet = lazy(loadCashSheet);

interface AddFundsChooserProps {
  open: boolean;
  onClose: () => void;
}

/** The ways to add funds, or why there are none. */
export function AddFundsChooser({ open, onClose }: AddFundsChooserProps) {
  const { t } = useTranslation('qel');
  const isRestricted = useRegionRestricted();
  /** Chosen, while this sheet still leaves the screen. */
  const [pending, setPending] = useState<PaymentMethod | null>(null);
  const [method, setMethod] = useState<PaymentMethod | null>(null);
  const [isBuying, setIsBuying] = useState(false);

  function buy(chosen: PaymentMethod) {
    void loadCashSheet().catch(() => {}); // whoever shows it hears of a failure
    setPending(chosen);
    onClose();
  }

  function handOver() {
    if (!pending) return;
    setPending(null);
    setMethod(pending);
    setIsBuying(true);
  }

  return (
    <>
      <SheetShell open={open} onClose={onClose} onClosed={handOver}>
        <QText size={17} weight="semi" role="heading">
          {t('sheets.depositWith')}
        </QText>
        {isRestricted ? <DepositsRestricted /> : <ChooserRows onLeave={onClose} onBuy={buy} />}
      </SheetShell>
      {method && (
        <Suspense>
          <DepositCashSheet open={isBuying} method={method} onClose={() => setIsBuying(false)} />
        </Suspense>
      )}
    </>
  );
}
