import type { Candles } from '@/venue/candles/candle';

const kept = new WeakMap<Candles, Map<string, unknown>>();

/**
 * Works something out once for each list of candles. Indicators look at all that are loaded, and a
 * step of panning changes none of them.
 */
export function keptStudy<T>(candles: Candles, name: string, compute: () => T): T {
  const studies = kept.get(candles) ?? new Map<string, unknown>();
  kept.set(candles, studies);
  if (!studies.has(name)) studies.set(name, compute());
  return studies.get(name) as T;
}
