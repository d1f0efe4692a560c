import type { VenueTime } from '../connection/time';
import type { Reading } from '../reads/keptRead';

/** Longer than that a read that is late must not keep the rest of an account from being shown. */
const HELD_MS = 5000;

interface DexMove {
  dexes: readonly string[];
  /** When it was sent, and when it was answered. */
  from: number;
  until: number;
}

export type DexMoves = ReturnType<typeof createDexMoves>;

/** USDC on its way from one dex of a user to another. */
export function createDexMoves({ now }: Pick<VenueTime, 'now'>) {
  /** By address, in lower case. */
  const moves = new Map<string, DexMove[]>();
  // The phone's clock may be set back meanwhile.
  const lately = (user: string) =>
    (moves.get(user.toLowerCase()) ?? []).filter(({ from }) => Math.abs(now() - from) < HELD_MS);

  return {
    /** Before it is sent. Answers what tells that it was answered, or never will be. */
    beginDexMove(user: string, dexes: readonly string[]): () => void {
      const move: DexMove = { dexes, from: now(), until: Infinity };
      moves.set(user.toLowerCase(), [...lately(user), move]);
      return () => {
        move.until = now();
      };
    },
    /** Whether one dex was read with such a move, and the other maybe without. */
    isHalfRead: (
      user: string,
      peek: (dex: string) => Pick<Reading<unknown>, 'asked' | 'trouble'>,
    ): boolean =>
      lately(user).some(({ dexes, from, until }) => {
        // Nobody may be reading the other one, and then nothing of it counts.
        const asks = dexes
          .map(peek)
          .flatMap(({ asked, trouble }) => (trouble || asked === 0 ? [] : asked));
        return asks.some((asked) => asked >= from) && asks.some((asked) => asked < until);
      }),
  };
}
