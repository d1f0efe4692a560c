import { dexOf, hlCoin } from '@/lib/venueCoin';
import { arePositionsCurrent, fetchDexAccountWithPosition } from '@/venue/userAccount';
import type { ClosablePosition } from './closePositions';

/** Whoever wants to get out does not wait longer to know how much there is. */
const SIZE_READ_DEADLINE_MS = 2500;

/**
 * How much of a position is open at the venue now. It may have grown since its figures were read:
 * then its dex is read once more. Where that fails, the largest size that anybody has told counts:
 * a close only reduces, and too little would leave a rest.
 * @param told in coins, by all who list the position
 */
export async function sizeToClose(
  wallet: string,
  { symbol, side }: Pick<ClosablePosition, 'symbol' | 'side'>,
  told: { venue: number | null; others: readonly number[] },
): Promise<number> {
  if (told.venue !== null && arePositionsCurrent(wallet, dexOf(symbol) ?? '')) return told.venue;
  const largest = Math.max(told.venue ?? 0, ...told.others);
  return (await readOpenSize(wallet, { symbol, side })) || largest;
}

/** By the venue; 0 where nothing is open on this side, null when it does not answer. */
export async function readOpenSize(
  wallet: string,
  { symbol, side }: Pick<ClosablePosition, 'symbol' | 'side'>,
): Promise<number | null> {
  const options = { deadlineMs: SIZE_READ_DEADLINE_MS };
  return fetchDexAccountWithPosition(wallet, dexOf(symbol) ?? '', hlCoin(symbol), options).then(
    ({ position }) => sizeOnSide(position?.szi, side) ?? 0,
    () => null,
  );
}

/** Null where nothing is open on this side. */
export function sizeOnSide(szi: number | undefined, side: 'long' | 'short'): number | null {
  const size = side === 'long' ? (szi ?? 0) : -(szi ?? 0);
  return size > 0 ? size : null;
}
