import { lazy, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { CARD_CHECKOUT_ENABLED } from '@/settings/cardOffer';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { addFundsChooserHasOneRow, CRYPTO_DEPOSIT_ROUTE } from './addFunds';

// Most people never see any of them.
const CrossmintOnrampSheet = lazy(async () => ({
  default: (await import('@/funds/cardCheckout/sheet/CrossmintOnrampSheet')).CrossmintOnrampSheet,
}));
const AddFundsChooser = lazy(async () => ({
  default: (await import('./AddFundsChooser')).AddFundsChooser,
}));

interface AddFundsSheetProps {
  /** Above another sheet, open it only when that one has left the screen: a page opens below sheets. */
  open: boolean;
  onClose: () => void;
}

/**
 * What every "Add funds" opens. With one way to add them it is no sheet but the page of that way.
 * Reads nothing before it is opened.
 */
export function AddFundsSheet({ open, onClose }: AddFundsSheetProps) {
  const isRestricted = useRegionRestricted();
  const goesDirect = !isRestricted && !CARD_CHECKOUT_ENABLED && addFundsChooserHasOneRow();
  const go = useEffectEvent(() => {
    onClose();
    pushGuarded(CRYPTO_DEPOSIT_ROUTE);
  });
  useEffect(() => {
    if (open && goesDirect) go();
  }, [open, goesDirect]);

  const isShown = open && !goesDirect;
  const [hasOpened, setHasOpened] = useState(false);
  if (isShown && !hasOpened) setHasOpened(true);
  if (!hasOpened) return null;
  const Sheet = CARD_CHECKOUT_ENABLED && !isRestricted ? CrossmintOnrampSheet : AddFundsChooser;
  return (
    <Suspense>
      <Sheet open={isShown} onClose={onClose} />
    </Suspense>
  );
}
