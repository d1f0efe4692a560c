import type { ServerMarketRow } from '@contract/backend';
import { useState } from 'react';
import { useAuth } from '@/auth/authContext';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { cachedMarketList } from '@/execution/markets/signableMarket';
import { useQuote, useSubmitOrder } from '@/execution/order/paperOrders';
import { useSubmitSignedOrder } from '@/execution/order/useSubmitSignedOrder';
import { assertIntentSessionUnchanged } from '@/execution/session/exitOwner';
import { t } from '@/i18n/translator';
import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { liveMarkOf, peekMid } from '@/venue/market';
import { assertStopsInReach } from './farFromMark';
import {
  oneTapPlacement,
  type OneTapOptions,
  type OneTapRequest,
  type OneTapRoad,
} from './oneTapPlacement';
import type { OneTapReceipt } from './outcomeReceipt';
import { readOpenSize } from './readOpenSize';

/**
 * Places one order for a perpetual and answers its receipt. Nothing here stops a second call while
 * one runs: the caller holds one flag for all its ways to place.
 */
export function useOneTapOrder() {
  const { mode, walletAddress } = useAuth();
  const isLive = mode === 'privy';
  const { mutateAsync: quote } = useQuote();
  const { mutateAsync: submitSigned } = useSubmitSignedOrder();
  const { mutateAsync: submitPaper } = useSubmitOrder();
  const [busy, setBusy] = useState(false);

  /** @param withOwn for a ticket with steps of its own on the common road */
  async function place(
    request: OneTapRequest,
    options: Partial<OneTapOptions> = {},
    withOwn = (road: OneTapRoad) => road,
  ): Promise<OneTapReceipt> {
    const generation = currentIntentSessionGeneration();
    const run = oneTapPlacement(
      request,
      withOwn({
        isLive,
        now: clock.now,
        midOf: (symbol) => peekMid(hlCoin(symbol)),
        szDecimalsOf: isLive ? signableSizeDecimals : listedSizeDecimals,
        quote,
        submit(params) {
          // The quote may have taken its time, and the order would be the next user's.
          assertIntentSessionUnchanged(generation);
          const coin = hlCoin(params.symbol);
          assertStopsInReach(params, liveMarkOf(coin) ?? peekMid(coin));
          return submitSigned(params);
        },
        openSize: (position) => readOpenSize(walletAddress ?? '', position),
        submitPaper: async (order) => (await submitPaper(order)).order,
      }),
      { t, ...options },
    );
    setBusy(true);
    return run().finally(() => setBusy(false));
  }

  return { place, busy };
}

export const signableSizeDecimals = (symbol: string) =>
  cachedMarketList()?.assets.find((market) => market.symbol === symbol)?.szDecimals;

const listedSizeDecimals = (symbol: string) =>
  queryClient
    .getQueryData<ServerMarketRow[]>(queryKeys.markets)
    ?.find((market) => market.symbol === symbol)?.szDecimals;
