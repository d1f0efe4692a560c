import { useEffect, useEffectEvent } from 'react';
import { useRegionRestricted } from '@/auth/profile/regionRestricted';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { addFundsChooserHasOneRow, CRYPTO_DEPOSIT_ROUTE } from './addFunds';
import { AddFundsChooser } from './AddFundsChooser';

interface AddFundsSheetProps {
  /** Above another sheet, open it only when that one has left the screen: a page opens below sheets. */
  open: boolean;
  onClose: () => void;
}

/**
 * What every "Add funds" opens. With one way to add them it is no sheet but the page of that way.
 * Reads nothing.
 */
export function AddFundsSheet({ open, onClose }: AddFundsSheetProps) {
  const isRestricted = useRegionRestricted();
  const goesDirect = !isRestricted && addFundsChooserHasOneRow();
  const go = useEffectEvent(() => {
    onClose();
    pushGuarded(CRYPTO_DEPOSIT_ROUTE);
  });
  useEffect(() => {
    if (open && goesDirect) go();
  }, [open, goesDirect]);

  return <AddFundsChooser open={open && !goesDirect} onClose={onClose} />;
}
