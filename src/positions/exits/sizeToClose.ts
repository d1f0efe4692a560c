import { dexOf } from '@/lib/venueCoin';
import { readOpenSize, type PositionSide } from '@/trade/placing/readOpenSize';
import { arePositionsCurrent } from '@/venue/userAccount';

/**
 * How much of a position is open at the venue now. It may have grown since its figures were read:
 * then its dex is read once more. Where that fails, the largest size that anybody has told counts:
 * a close only reduces, and too little would leave a rest.
 * @param told in coins, by all who list the position
 */
export async function sizeToClose(
  wallet: string,
  { symbol, side }: PositionSide,
  told: { venue: number | null; others: readonly number[] },
): Promise<number> {
  if (told.venue !== null && arePositionsCurrent(wallet, dexOf(symbol) ?? '')) return told.venue;
  const largest = Math.max(told.venue ?? 0, ...told.others);
  return (await readOpenSize(wallet, { symbol, side })) || largest;
}
