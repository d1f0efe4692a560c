import { dexOf, hlCoin } from '@/lib/venueCoin';
import { fetchDexAccountWithPosition } from '@/venue/userAccount';

/** Whoever wants to get out does not wait longer to know how much there is. */
const SIZE_READ_DEADLINE_MS = 2500;

export interface PositionSide {
  symbol: string;
  side: 'long' | 'short';
}

/** By the venue; 0 where nothing is open on this side, null when it does not answer. */
export async function readOpenSize(
  wallet: string,
  { symbol, side }: PositionSide,
): Promise<number | null> {
  const options = { deadlineMs: SIZE_READ_DEADLINE_MS };
  return fetchDexAccountWithPosition(wallet, dexOf(symbol) ?? '', hlCoin(symbol), options).then(
    ({ position }) => sizeOnSide(position?.szi, side) ?? 0,
    () => null,
  );
}

/** Null where nothing is open on this side. */
export function sizeOnSide(szi: number | undefined, side: PositionSide['side']): number | null {
  const size = side === 'long' ? (szi ?? 0) : -(szi ?? 0);
  return size > 0 ? size : null;
}
