import type { BookLevel, BookLevels } from '../l2/bookLevels';
import type { Bbo } from './bookAnswers';

/** Below this a difference of sizes is rounding, not an order. */
const SIZE_EPSILON = 1e-9;

/** The best bid and offer laid over a book that may be a moment older: what they crossed is gone. */
export function applyBbo({ bids, asks }: BookLevels, { bid, ask }: Bbo): BookLevels {
  let newBids = bids;
  let newAsks = asks;
  if (ask) {
    newAsks = [ask, ...newAsks.filter(({ price }) => price > ask.price)];
    newBids = newBids.filter(({ price }) => price < ask.price);
  }
  if (bid) {
    newBids = [bid, ...newBids.filter(({ price }) => price < bid.price)];
    newAsks = newAsks.filter(({ price }) => price > bid.price);
  }
  return { bids: newBids, asks: newAsks };
}

/** Near levels from the fine book; beyond its end the coarse one goes on, less what is counted. */
export function mergeDepth(fine: BookLevels, coarse: BookLevels): BookLevels {
  return {
    bids: mergeSide(fine.bids, coarse.bids, 1),
    asks: mergeSide(fine.asks, coarse.asks, -1),
  };
}

/** `better` is the sign of a step towards a better price: 1 for bids, -1 for asks. */
function mergeSide(
  fine: readonly BookLevel[],
  coarse: readonly BookLevel[],
  better: 1 | -1,
): readonly BookLevel[] {
  const edge = fine.at(-1);
  if (!edge) return coarse;
  const step = smallestStep(coarse);
  if (!(step > 0 && step < Infinity)) return fine;

  const beyond = coarse
    .filter(({ price }) => (edge.price - price) * better > 0)
    .map(({ price, size }) => {
      // A coarse level stands for the prices from its own up to the next better one.
      const counted = fine
        .filter((level) => {
          const above = (level.price - price) * better;
          return above >= 0 && above < step;
        })
        .reduce((sum, level) => sum + level.size, 0);
      return { price, size: size - counted };
    })
    .filter(({ size }) => size > SIZE_EPSILON);
  return [...fine, ...beyond];
}

function smallestStep(levels: readonly BookLevel[]): number {
  return levels
    .slice(1)
    .reduce(
      (step, { price }, index) => Math.min(step, Math.abs(price - levels[index]!.price)),
      Infinity,
    );
}
