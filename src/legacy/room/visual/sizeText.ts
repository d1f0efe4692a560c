import { groupedDecimal } from '@/lib/groupedDecimal';

/** An amount of coins: the more there are, the fewer decimals matter. */
export function sizeText(size: number): string {
  if (!Number.isFinite(size)) return '—';
  return groupedDecimal(size, size >= 1000 ? 0 : size >= 1 ? 2 : 4, 0);
}
