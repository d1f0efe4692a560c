import { qel } from './tokens';

/** No change counts as up. */
export function changeColor(change: number | null | undefined, unknown: string = qel.sub): string {
  if (change === null || change === undefined) return unknown;
  return change >= 0 ? qel.up : qel.down;
}

/** Nothing gained and nothing lost has no colour. */
export function gainColor(amount: number): string {
  return amount === 0 ? qel.text : changeColor(amount);
}
