import type { Withdrawal } from '@contract/backend';

interface HandOff {
  dest: string;
  amount: string;
  network: string;
  at: string | number;
}

/** What has left in this run of the app, and the ids of what was listed before. */
const own = new Map<string, ReadonlySet<string>>();

const keyOf = ({ dest, amount, network, at }: HandOff): string =>
  [dest, amount, network, at].join();

/** @param listed none of them is the withdrawal that has just left */
export function noteOwnHandOff(handOff: HandOff, listed: readonly Withdrawal[]): void {
  own.set(keyOf(handOff), new Set(listed.map(({ withdrawalId }) => withdrawalId)));
}

/** Null for a hand-off that this run has not made: any link may claim one. */
export const listedBefore = (handOff: HandOff | null): ReadonlySet<string> | null =>
  (handOff && own.get(keyOf(handOff))) ?? null;

export const forgetOwnHandOffs = (): void => own.clear();
