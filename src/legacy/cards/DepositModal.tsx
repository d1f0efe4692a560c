import { lazy, Suspense, useState } from 'react';

// Most people never buy by card here.
const CrossmintOnrampSheet = lazy(async () => ({
  default: (await import('@/funds/cardCheckout/sheet/CrossmintOnrampSheet')).CrossmintOnrampSheet,
}));

interface DepositModalProps {
  open: boolean;
  onClose: () => void;
}

/** Buys USDC by card. */
export function DepositModal({ open, onClose }: DepositModalProps) {
  const [hasOpened, setHasOpened] = useState(false);
  if (open && !hasOpened) setHasOpened(true);
  if (!hasOpened) return null;
  return (
    <Suspense>
      <CrossmintOnrampSheet open={open} onClose={onClose} />
    </Suspense>
  );
}
