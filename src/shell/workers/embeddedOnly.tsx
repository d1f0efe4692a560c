import type { ComponentType } from 'react';
import { automaticSigningAllowed, useWalletKind } from '@/auth/wallet/walletKind';

/** For workers that sign unasked: an external wallet would ring its owner's phone each time. */
export const embeddedOnly = (Worker: ComponentType) =>
  function EmbeddedOnly() {
    return automaticSigningAllowed(useWalletKind()) ? <Worker /> : null;
  };
