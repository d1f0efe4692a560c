import { dexOf, hlCoin } from '@/lib/venueCoin';
import { fetchDexAccountWithPosition } from '@/venue/userAccount';

/** Whoever wants to get out does not wait longer to know how much there is, and at which price. */
const EXIT_READ_DEADLINE_MS = 2500;

export interface PositionSide {
  symbol: string;
  side: 'long' | 'short';
}

/** By the venue; 0 where nothing is open on this side, null when it does not answer. */
export const readOpenSize = (
  wallet: string,
  { symbol, side }: PositionSide,
): Promise<number | null> =>
  readPosition(wallet, symbol).then(
    ({ position }) => sizeOnSide(position?.szi, side) ?? 0,
    () => null,
  );

/** At which the venue values an open position; null without one, and when it does not answer. */
export const readMark = (wallet: string, symbol: string): Promise<number | null> =>
  readPosition(wallet, symbol).then(
    ({ position }) => position && position.positionValue / Math.abs(position.szi),
    () => null,
  );

const readPosition = (wallet: string, symbol: string) =>
  fetchDexAccountWithPosition(wallet, dexOf(symbol) ?? '', hlCoin(symbol), {
    deadlineMs: EXIT_READ_DEADLINE_MS,
  });

/** Null where nothing is open on this side. */
export function sizeOnSide(szi: number | undefined, side: PositionSide['side']): number | null {
  const size = side === 'long' ? (szi ?? 0) : -(szi ?? 0);
  return size > 0 ? size : null;
}
