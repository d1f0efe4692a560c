import type { SpotMarket } from './spotMarkets';

/** Under which names the venue knows the token of a pair. */
export function tokenText({
  displayName,
  l1Name,
  fullName,
}: Pick<SpotMarket, 'displayName' | 'l1Name' | 'fullName'>): string {
  if (displayName === l1Name) return fullName ?? l1Name;
  return fullName ? `${l1Name} · ${fullName}` : l1Name;
}
