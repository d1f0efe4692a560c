import { createStore } from 'zustand/vanilla';
import { clock } from '@/platform/clock';
import type { UserFill } from '@/venue/history/fills';
import { subscribeNewFills } from '@/venue/userAccount';

interface HeardFill {
  fill: UserFill;
  /** In the phone's time, as the times of what was read. */
  at: number;
}

/** Far more than are traded between two reads of the account's history. */
const MOST_KEPT = 1000;

/** The newest trades of the signed-in user, as the venue has told them: the oldest first. */
export const heardFills = createStore<readonly HeardFill[]>(() => []);

/** Listens until the answer is called. */
export function hearFills(wallet: string): () => void {
  const end = subscribeNewFills(wallet, {
    onFills(fills) {
      const heard = fills.map((fill) => ({ fill, at: clock.now() }));
      heardFills.setState([...heardFills.getState(), ...heard].slice(-MOST_KEPT), true);
    },
    // What is missing shows: the trades no longer lead to the size that is held.
    onMissed() {},
  });
  return () => {
    end();
    heardFills.setState([], true);
  };
}
