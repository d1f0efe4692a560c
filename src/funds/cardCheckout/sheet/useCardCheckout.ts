import { useEffect, useState, useSyncExternalStore } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { useToast } from '@/ui/notices/toast';
import { useStableCallback } from '@/ui/useStableCallback';
import { askWhichCheckout } from '../purchase/askWhichCheckout';
import { createCardCheckout, takeOver, type CheckoutNews } from '../purchase/cardCheckout';

/** The purchase of one opening, which may outlive it. */
export function useCardCheckout(onClose: () => void) {
  const { t } = useTranslation('qel');
  const { walletAddress, signTypedData } = useAuth();
  const signer = useStableCallback(() => ({ walletAddress, signTypedData }));
  const close = useStableCallback(onClose);
  const tell = useStableCallback((news: CheckoutNews) => useToast.getState().show(t(news)));
  const [checkout] = useState(() =>
    createCardCheckout({ signer, close, tell, choose: askWhichCheckout }),
  );
  const state = useSyncExternalStore(checkout.subscribe, checkout.getState);
  useEffect(() => {
    takeOver(checkout);
    void checkout.resume();
  }, [checkout]);
  return { checkout, state };
}
