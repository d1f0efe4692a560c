import { useMutation } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useAuth } from '@/auth/authContext';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { loadPins } from '@/signing/markets/assetIdPins';
import { hydratePendingIntents } from '../intents/pendingIntents';
import { useHyperliquidMarkets } from '../markets/venueMarketList';
import { useBuilderFee } from '../permission/builderFee';
import { useOrderSession } from '../permission/useOrderSession';
import { submitSignedOrder } from './submitSignedOrder';

/** Places one perpetual order. Its run goes on, and ends properly, when the screen is gone. */
export function useSubmitSignedOrder() {
  const openSession = useOrderSession();
  useOrderReadiness();
  return useMutation({
    mutationFn: (params: SignedOrderParams) => submitSignedOrder(params, openSession()),
  });
}

/** What an order needs is read while the user fills it in, and not after the tap. */
function useOrderReadiness(): void {
  const { mode, walletAddress } = useAuth();
  const isLive = mode === 'privy' && walletAddress !== undefined;
  useHyperliquidMarkets(isLive);
  useBuilderFee(isLive);
  useEffect(() => {
    if (!isLive) return;
    // The order reads them again, and tells of a failure.
    loadPins().catch(() => {});
    hydratePendingIntents(walletAddress).catch(() => {});
  }, [isLive, walletAddress]);
}
