import type { Figure } from '@contract/backend';

/** How much of what is held in a market is held long, in whole percent; half where nothing is. */
export function longShare(longNotional: Figure, shortNotional: Figure): number {
  const long = Number(longNotional);
  const sum = long + Number(shortNotional);
  return sum > 0 ? Math.round((100 * long) / sum) : 50;
}
