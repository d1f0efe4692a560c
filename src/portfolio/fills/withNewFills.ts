import { fillKey, type UserFill } from '@/venue/history/fills';
import { executionOrder } from './executionOrder';

/** Adds what has just happened to a list, the newest first. What it holds already stays once. */
export function withNewFills(list: UserFill[], fills: readonly UserFill[]): UserFill[] {
  const known = new Set(list.map(fillKey));
  const unknown = executionOrder(fills).filter((fill) => !known.has(fillKey(fill)));
  if (unknown.length === 0) return list;
  // Stable: of one moment the later ones stay in front.
  return [...unknown.reverse(), ...list].sort((one, other) => other.time - one.time);
}
