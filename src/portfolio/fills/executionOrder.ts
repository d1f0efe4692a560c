import { dAdd, dec, dStr } from '@/lib/exactDecimal';
import type { UserFill } from '@/venue/history/fills';
import { byCoin } from './byCoin';

/** Chaining a larger group would take longer than its order is worth. */
const MOST_CHAINED = 400;

/** A fill between the positions before and after it, as texts that can be compared. */
interface Step {
  fill: UserFill;
  start: string;
  end: string;
}

/**
 * The fills of all coins in the order in which they happened, the oldest first. Given is a list as
 * the venue sends it, the newest first. Several of one moment follow from their positions alone:
 * each begins where the one before it ended.
 */
export function executionOrder(fills: readonly UserFill[]): UserFill[] {
  const ordered = [...byCoin(fills).values()].flatMap(orderOneCoin);
  return ordered.sort((one, other) => one.time - other.time);
}

/** As `executionOrder`, for fills of the same coin. */
export function orderOneCoin(fills: readonly UserFill[]): UserFill[] {
  const rising = [...fills].reverse().sort((one, other) => one.time - other.time);
  const ordered: UserFill[] = [];
  for (let from = 0; from < rising.length;) {
    let to = from + 1;
    while (to < rising.length && rising[to]!.time === rising[from]!.time) to += 1;
    const group = rising.slice(from, to);
    const isChained = group.length > 1 && group.length <= MOST_CHAINED;
    ordered.push(...(isChained ? chained(group, ordered.at(-1), rising[to]) : group));
    from = to;
  }
  return ordered;
}

function stepOf(fill: UserFill): Step {
  const start = dec(fill.startPosition);
  return { fill, start: dStr(start), end: dStr(dAdd(start, signedSize(fill))) };
}

export const signedSize = ({ side, sz }: UserFill) => dec(side === 'B' ? sz : -sz);

/** @param last what came before the group; @param next what comes after it */
function chained(
  group: readonly UserFill[],
  last: UserFill | undefined,
  next: UserFill | undefined,
): UserFill[] {
  const left = group.map(stepOf);
  const chain: UserFill[] = [];
  let position = last ? stepOf(last).end : firstPosition(left, next && stepOf(next));
  while (left.length > 0) {
    const index = Math.max(
      0,
      left.findIndex(({ start }) => start === position),
    );
    const [step] = left.splice(index, 1);
    chain.push(step!.fill);
    position = step!.end;
  }
  return chain;
}

/** Where no other fill ends. A circle begins where the next fill after it does. */
function firstPosition(group: readonly Step[], next: Step | undefined): string {
  const ends = new Set(group.map(({ end }) => end));
  const head =
    group.find(({ start }) => !ends.has(start)) ??
    group.find(({ start }) => start === next?.start) ??
    group[0]!;
  return head.start;
}
