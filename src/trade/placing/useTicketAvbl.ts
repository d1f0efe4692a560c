import { useAuth } from '@/auth/authContext';
import { useWalletKind } from '@/auth/wallet/walletKind';
import { dexOf } from '@/lib/venueCoin';
import { useDexLanes } from '@/markets/useDexLanes';
import { usePreviewMargin } from '@/portfolio/preview/usePreviewMargin';
import { usePortfolio } from '@/portfolio/usePortfolio';
import { ticketAvblFigures } from '@/venue/account/balances/balances';
import { seenForOrders } from '@/venue/account/balances/unifiedMargin';
import { useHlUnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { orderReserve } from './orderReserve';

export interface TicketAvbl {
  /** In USDC; null until it is known. */
  avbl: number | null;
  /** What an order for all of it leaves behind, in USDC. */
  reserve?: number;
  stale: boolean;
  /** The account is of a kind whose figures the app cannot reckon: portfolio margin, or a newer one. */
  notice: 'portfolio' | 'new' | null;
}

/** What can be spent on an order in this market. */
export function useTicketAvbl(symbol: string, enabled: boolean): TicketAvbl {
  const { status, walletAddress } = useAuth();
  const dexes = useDexLanes();
  const dex = dexOf(symbol) ?? '';
  const margin = useHlUnifiedMargin(enabled && dexes ? walletAddress : null, dexes ?? []);
  const account = seenForOrders(margin, dex, useWalletKind() === 'external');
  const { data: portfolio } = usePortfolio(enabled && status === 'authenticated');
  const preview = usePreviewMargin();
  if (preview) return { avbl: preview.balances.available, stale: false, notice: null };

  const { balances } = account;
  const { ready, avbl, stale } = ticketAvblFigures({
    balances,
    unifiedReady: account.ready,
    unifiedError: account.error,
    totalWithdrawable: account.totalWithdrawable,
    portfolioWithdrawable: portfolio ? Number(portfolio.withdrawable) : null,
    pairLaneWithdrawable: account.lanes[dex]?.acct?.withdrawable ?? null,
  });
  return {
    avbl: ready ? avbl : null,
    reserve: orderReserve(dex, {
      avbl,
      isSpread: balances.model === 'standard' && account.ready,
      lanes: Object.values(account.lanes).flatMap(({ acct }) => acct ?? []),
    }),
    stale,
    notice: balances.model === 'portfolio' || balances.model === 'new' ? balances.model : null,
  };
}
