import { useEffect } from 'react';
import { useCoinPublisher } from './useCoinPublisher';

const BETWEEN_COINS = '\n';

/** Live prices for a list that is on screen as a whole. */
export function useOnScreenCoins(
  coins: readonly string[] | null | undefined,
  enabled = true,
): void {
  const publish = useCoinPublisher();
  // As a text: a new list of the same coins is no other wish.
  const wish = coins?.join(BETWEEN_COINS) ?? '';
  useEffect(
    () => publish(wish === '' ? [] : wish.split(BETWEEN_COINS), enabled),
    [publish, wish, enabled],
  );
}
