import { useState } from 'react';
import { automaticSigningAllowed, useWalletKind } from '@/auth/wallet/walletKind';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { useDestinationPick } from '@/funds/withdraw/history/destinationPick';
import { checksumAddress } from '@/lib/checksumAddress';
import { isAddress } from '@/lib/hex';
import { checkDestination, sendOffer, type Destination } from './destination';

/** Of one withdraw page. Whatever happens elsewhere, only its user changes the network. */
export function useDestination(wallet: string | undefined) {
  const [destination, setDestination] = useState<Destination>({ address: '', network: null });
  const isSendOffered = sendOffer(useDepositRail());
  const isWalletSwept = automaticSigningAllowed(useWalletKind());

  useDestinationPick(({ address, network }) =>
    setDestination((before) => ({
      // USDC went there before, in whatever letter case that was written down.
      address: isAddress(address) ? checksumAddress(address) : (address ?? before.address),
      network,
    })),
  );

  return {
    destination,
    checked: checkDestination(destination, { wallet, isWalletSwept, isSendOffered }),
    setAddress: (address: string) => setDestination((before) => ({ ...before, address })),
  };
}
