import { useState } from 'react';
import { useIsAuthenticated } from '@/auth/authContext';
import { useMarketUniverse } from '@/markets/useMarketUniverse';
import type { QuickOrderSeed } from '@/trade/quickOrder/quickTicket';

/** When the quick order sheet of the page is open, and what it starts from. */
export function useQuickOrder(symbol: string) {
  const isSignedIn = useIsAuthenticated();
  const { allAssets } = useMarketUniverse();
  const [lastNonce, setLastNonce] = useState(0);
  const [seed, setSeed] = useState<QuickOrderSeed | null>(null);
  const [open, setOpen] = useState(false);
  const [lacksFunds, setLacksFunds] = useState(false);
  if (!isSignedIn && (seed || lacksFunds)) {
    // What is open is the last user's, and must not wait for the next one.
    setSeed(null);
    setOpen(false);
    setLacksFunds(false);
  }

  return {
    canPlace: isSignedIn && allAssets.some((row) => row.symbol === symbol),
    start(from: Omit<QuickOrderSeed, 'nonce'>) {
      setLastNonce(lastNonce + 1);
      setSeed({ ...from, nonce: lastNonce + 1 });
      setOpen(true);
      setLacksFunds(false);
    },
    /** Null while there is no sheet. */
    sheet: seed && {
      seed,
      open,
      onClose: () => setOpen(false),
      onClosed: () => setSeed(null),
      onAddFunds() {
        setLacksFunds(true);
        setOpen(false);
      },
    },
    /** For the sheet that adds funds. The page behind it would open under an order sheet. */
    funds: { open: lacksFunds && seed === null, onClose: () => setLacksFunds(false) },
  };
}
