import type { PositionSide } from '@contract/backend';
import type { Dec, Ms } from '@contract/notation';
import type { Fill } from '@contract/venue';
import { fixed, fmtFixed } from '../venue/world/decimal';

/** One position from its opening to its end, as the fills tell it. */
export interface Episode {
  id: string;
  coin: string;
  side: PositionSide;
  /** The fill that opened it, else the first that is known. */
  firstTid: number;
  openedAt: Ms;
  /** False when the opening fill is no longer among those that are kept. */
  isOpeningKnown: boolean;
  /** Null while it is open. */
  closedAt: Ms | null;
  realizedPnl: Dec;
}

/** `fills` of perpetuals, oldest first. A fill through zero ends one position and opens the next. */
export function episodesOf(fills: Fill[]): Episode[] {
  const episodes: Episode[] = [];
  const open = new Map<string, Episode>();
  const begin = (fill: Fill, size: bigint, isOpeningKnown: boolean) => {
    const { coin, tid, time: openedAt } = fill;
    const side = size > 0n ? 'long' : 'short';
    const id = `${coin}-${tid}`;
    const episode = {
      id,
      coin,
      side,
      firstTid: tid,
      openedAt,
      isOpeningKnown,
      closedAt: null,
      realizedPnl: '0',
    };
    episodes.push(episode as Episode);
    open.set(coin, episode as Episode);
  };

  for (const fill of fills) {
    const before = fixed(fill.startPosition);
    const after = before + (fill.side === 'B' ? fixed(fill.sz) : -fixed(fill.sz));
    if (before !== 0n && !open.has(fill.coin)) begin(fill, before, false);
    const episode = open.get(fill.coin);
    if (episode) {
      episode.realizedPnl = fmtFixed(fixed(episode.realizedPnl) + fixed(fill.closedPnl));
      if (after === 0n || after > 0n !== before > 0n) {
        episode.closedAt = fill.time;
        open.delete(fill.coin);
      }
    }
    if (after !== 0n && !open.has(fill.coin)) begin(fill, after, true);
  }
  return episodes;
}
