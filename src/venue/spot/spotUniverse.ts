import { isWholeNumber } from '@/lib/wholeNumber';
import type { VenueTime } from '../connection/time';
import type { SpotPair } from './spotMeta';

/** A pair as it was listed last. */
export interface SpotUniversePair extends SpotPair {
  /** The venue lists it no more. */
  delisted: boolean;
  /** When it was first seen; 0 for what was there from the start. */
  listedAt: number;
}

export const SPOT_UNIVERSE_FRESH_MS = 300_000;

/** An order names its pair by the index alone: it would be for another token now. */
export class SpotUniverseMismatchError extends Error {
  override name = 'SpotUniverseMismatchError';
  readonly retryable = true;

  constructor(readonly index: number) {
    super(
      `Spot market data changed unexpectedly for pair ${index} — nothing was signed. Refresh and try again.`,
    );
  }
}

export class SpotPairUnknownError extends Error {
  override name = 'SpotPairUnknownError';
  readonly retryable = true;

  constructor(readonly index: number) {
    super(
      `Spot pair ${index} is not in the app's spot metadata — nothing was signed. Refresh and try again.`,
    );
  }
}

interface SpotUniverseNeeds {
  fetchSpotUniverse(): Promise<SpotPair[]>;
  time: Pick<VenueTime, 'now'>;
}

/** Every spot pair that was seen since the app started. None is ever forgotten. */
export function createSpotUniverse({ fetchSpotUniverse, time }: SpotUniverseNeeds) {
  let known: ReadonlyMap<number, SpotUniversePair> = new Map();
  let adoptedAt: number | null = null;
  let loading: Promise<void> | null = null;

  /** Takes over the venue's list, or nothing of it when a known pair has become another one. */
  function adoptSpotUniverse(pairs: readonly SpotPair[]): void {
    const changed = pairs.find((pair) => {
      const before = known.get(pair.index);
      return before && !isSamePair(before, pair);
    });
    if (changed) throw new SpotUniverseMismatchError(changed.index);

    const now = time.now();
    const firstSeenAt = adoptedAt === null ? 0 : now;
    const next = new Map<number, SpotUniversePair>(
      [...known].map(([index, pair]) => [index, { ...pair, delisted: true }]),
    );
    for (const pair of pairs) {
      const listedAt = known.get(pair.index)?.listedAt ?? firstSeenAt;
      next.set(pair.index, { ...pair, delisted: false, listedAt });
    }
    known = next;
    adoptedAt = now;
  }

  /** Reads the venue's list, unless the last one is young. All who ask meanwhile share one read. */
  function loadSpotUniverse(force = false): Promise<void> {
    const isFresh = adoptedAt !== null && time.now() - adoptedAt < SPOT_UNIVERSE_FRESH_MS;
    if (isFresh && !force) return Promise.resolve();
    return (loading ??= fetchSpotUniverse()
      .then(adoptSpotUniverse)
      .finally(() => {
        loading = null;
      }));
  }

  return {
    adoptSpotUniverse,
    loadSpotUniverse,
    /** The pair to sign for; also one that is delisted. */
    async resolveSpotPair(index: number): Promise<SpotUniversePair> {
      if (!isWholeNumber(index)) throw new SpotPairUnknownError(index);
      await loadSpotUniverse();
      const pair = known.get(index);
      if (!pair) throw new SpotPairUnknownError(index);
      return pair;
    },
    peekSpotPair: (index: number) => known.get(index),
    peekSpotUniverseIndexes: (): Set<number> => new Set(known.keys()),
    peekSpotListedAt: (index: number): number => known.get(index)?.listedAt ?? 0,
  };
}

const isSamePair = (a: SpotPair, b: SpotPair): boolean =>
  a.name === b.name && a.baseToken === b.baseToken && a.quoteToken === b.quoteToken;
