import { useState } from 'react';
import { useDepositRail } from '@/funds/rail/useDepositRail';
import { useDestinationPick } from '@/funds/withdrawals/destinationPick';
import { checksumAddress } from '@/lib/checksumAddress';
import { isAddress } from '@/lib/hex';
import { checkDestination, sendOffer, type Destination } from './destination';

/** Of one withdraw page. Whatever happens elsewhere, only its user changes the network. */
export function useDestination(wallet: string | undefined) {
  const [destination, setDestination] = useState<Destination>({ address: '', network: null });
  const isSendOffered = sendOffer(useDepositRail());

  useDestinationPick(({ address, network }) =>
    setDestination((before) => ({
      // USDC went there before, in whatever letter case that was written down.
      address: isAddress(address) ? checksumAddress(address) : (address ?? before.address),
      network,
    })),
  );

  return {
    destination,
    checked: checkDestination(destination, { wallet, isSendOffered }),
    setAddress: (address: string) => setDestination((before) => ({ ...before, address })),
  };
}
