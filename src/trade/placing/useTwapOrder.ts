import { useAuth } from '@/auth/authContext';
import { useOrderSession } from '@/execution/permission/useOrderSession';
import { startTwap, type TwapStart } from '@/execution/twap/startTwap';
import { twapPendingFor } from '@/execution/twap/twapPending';
import { UserError } from '@/i18n/userError';
import { hlCoin } from '@/lib/venueCoin';
import { peekMid } from '@/venue/market';
import type { OrderSide, ReduciblePosition, TwapIntent } from '../ticket/intent';
import { readTwapPlacement } from './readTwapPlacement';
import { signableSizeDecimals } from './useOneTapOrder';

export interface TwapRequest {
  /** The market that was tapped. */
  symbol: string;
  side: OrderSide;
  intent: TwapIntent;
  /** What a reduce-only order reduces. */
  position: ReduciblePosition | null;
  /** Asked when all is signed. Throws what is in the way. */
  preSubmit?: () => void;
}

/** Starts a TWAP. While an earlier one of the market is in doubt, it answers that one's terms. */
export function useTwapOrder(): (request: TwapRequest) => Promise<TwapStart> {
  const isLive = useAuth().mode === 'privy';
  const openSession = useOrderSession();
  return async ({ symbol, side, intent, position, preSubmit }) => {
    if (!isLive) throw new Error('TWAP orders need live execution (paper is market-only).');
    const session = openSession();
    const earlier = twapPendingFor(session.owner.wallet, symbol);
    if (earlier) return { status: 'checking', terms: earlier };

    const szDecimals = signableSizeDecimals(symbol);
    if (szDecimals === undefined) {
      throw new UserError(
        'terminal.marketMetaNotLoaded',
        `Market metadata not loaded for ${symbol}.`,
      );
    }
    const price = peekMid(hlCoin(symbol));
    const terms = readTwapPlacement({ side, intent, szDecimals, price, position });
    return startTwap(
      {
        ...terms,
        symbol,
        side,
        szDecimals,
        reduceOnly: intent.reduceOnly,
        notional: intent.notionalUsdc,
        preSubmit,
      },
      session,
    );
  };
}
