import type { Translate } from './keys';

const TYPES = [
  ['limit', 'qel:trades.limit'],
  ['market', 'qel:trades.market'],
  ['stop market', 'qel:trades.typeStopMarket'],
  ['stop limit', 'qel:trades.typeStopLimit'],
  ['take profit market', 'qel:trades.typeTakeProfitMarket'],
  ['take profit limit', 'qel:trades.typeTakeProfitLimit'],
] as const;
const KEY_OF_TYPE = new Map<string, (typeof TYPES)[number][1]>(TYPES);

/** The venue names it in English. A type that the app does not know stays as it is. */
export function orderTypeWord(type: string, t: Translate): string {
  const key = KEY_OF_TYPE.get(type.trim().toLowerCase().replace(/\s+/g, ' '));
  return key ? t(key) : type;
}
