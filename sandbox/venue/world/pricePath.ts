import { mix, unit } from './random';

/**
 * A price that wanders, as a pure function of its key and the tick, and the volume traded on the
 * way. Prices are relative: 1 at tick 0. Ticks before 0 are the past.
 *
 * A long stretch of time knows its first and last price, its highest, its lowest and its volume. It
 * is halved, again and again, into stretches that agree with it, down to single ticks. So the high,
 * the low and the volume of any candle are exact, and no tick has to be walked to find them.
 */
export interface PricePath {
  priceAt(tick: number): number;
  /** Over the ticks from `from` up to `to`, without `to`. */
  extremes(from: number, to: number): { high: number; low: number };
  /** In lots, since the path began; at least one lot a tick. */
  volumeBefore(tick: number): number;
}

interface Stretch {
  key: number;
  open: number;
  /** The first price of the stretch that follows. */
  next: number;
  high: number;
  low: number;
  volume: number;
  volumeBefore: number;
}

/** The last level: 64 ticks written out. */
interface Block {
  prices: Float64Array;
  volumeBefore: Float64Array;
}

const BLOCK_LEVEL = 6;
const BLOCK_TICKS = 1 << BLOCK_LEVEL;
const BLOCKS_KEPT = 16;
/** The longest stretch: about three days. */
const TOP_LEVEL = 19;

export function createPricePath(key: number, swingPerTick: number, lotsPerTick: number): PricePath {
  /** How far a price usually gets within half a stretch of each level. */
  const swings = Array.from({ length: TOP_LEVEL + 1 }, (_, level) =>
    level === 0 ? 0 : swingPerTick * Math.sqrt(2 ** (level - 1)),
  );
  const topVolume = Math.max(1, Math.round(lotsPerTick)) * 2 ** TOP_LEVEL;
  const origin = anchor(key, 0);

  /** Both halves of the stretch that was halved last, for each level. */
  const halves: { parent: number; pair: [Stretch, Stretch] }[] = [];
  let top: { index: number; stretch: Stretch } | null = null;
  /** Now, a day ago and some moments between are asked for again and again. */
  const blocks = new Map<number, Block>();

  function stretchAt(level: number, index: number): Stretch {
    if (level === TOP_LEVEL) {
      if (top?.index !== index) top = { index, stretch: topStretch(index) };
      return top.stretch;
    }
    const parent = index >> 1;
    let known = halves[level];
    if (known?.parent !== parent) {
      const swing = swings[level + 1]!;
      known = { parent, pair: halve(stretchAt(level + 1, parent), 2 ** level, swing) };
      halves[level] = known;
    }
    return known.pair[index & 1]!;
  }

  function topStretch(index: number): Stretch {
    const own = mix(key, index);
    const open = anchor(key, index) / origin;
    const next = anchor(key, index + 1) / origin;
    const swing = swings[TOP_LEVEL]!;
    return {
      key: own,
      open,
      next,
      high: Math.max(open, next) * (1 + swing * unit(mix(own, 1))),
      low: Math.min(open, next) * (1 - swing * unit(mix(own, 2))),
      volume: topVolume,
      volumeBefore: index * topVolume,
    };
  }

  function blockAt(index: number): Block {
    let block = blocks.get(index);
    if (!block) {
      block = writeOut(stretchAt(BLOCK_LEVEL, index), swingPerTick);
      blocks.set(index, block);
      if (blocks.size > BLOCKS_KEPT) blocks.delete(blocks.keys().next().value!);
    }
    return block;
  }

  return {
    priceAt: (tick) => blockAt(tick >> BLOCK_LEVEL).prices[tick & (BLOCK_TICKS - 1)]!,

    volumeBefore: (tick) => blockAt(tick >> BLOCK_LEVEL).volumeBefore[tick & (BLOCK_TICKS - 1)]!,

    extremes(from, to) {
      let high = -Infinity;
      let low = Infinity;
      let tick = from;
      while (tick < to) {
        let level = BLOCK_LEVEL;
        if (tick & (BLOCK_TICKS - 1) || tick + BLOCK_TICKS > to) {
          const { prices } = blockAt(tick >> BLOCK_LEVEL);
          const end = Math.min(to, ((tick >> BLOCK_LEVEL) + 1) << BLOCK_LEVEL);
          for (; tick < end; tick++) {
            const price = prices[tick & (BLOCK_TICKS - 1)]!;
            if (price > high) high = price;
            if (price < low) low = price;
          }
          continue;
        }
        while (level < TOP_LEVEL && !(tick & ((2 << level) - 1)) && tick + (2 << level) <= to) {
          level++;
        }
        const stretch = stretchAt(level, tick >> level);
        high = Math.max(high, stretch.high);
        low = Math.min(low, stretch.low);
        tick += 1 << level;
      }
      return { high, low };
    },
  };
}

/** The price where a longest stretch begins: it strays over months, but never gets lost. */
function anchor(key: number, index: number): number {
  let price = 1;
  for (const [octave, sway] of [0.02, 0.05, 0.09, 0.14].entries()) {
    const period = 4 ** octave;
    const cell = Math.floor(index / period);
    const within = index / period - cell;
    const from = unit(mix(mix(key, octave), cell)) - 0.5;
    const to = unit(mix(mix(key, octave), cell + 1)) - 0.5;
    price += 2 * sway * (from + (to - from) * within);
  }
  return price;
}

function halve(whole: Stretch, ticksOfHalf: number, swing: number): [Stretch, Stretch] {
  const { key, open, next, high, low, volume, volumeBefore } = whole;
  const reach = swing * open;
  const roomAbove = high - Math.max(open, next);
  const roomBelow = Math.min(open, next) - low;

  // An extreme that lies far off is walked to in time, or the path would leap there at the end.
  let middle = (open + next) / 2 + reach * (unit(mix(key, 3)) + unit(mix(key, 4)) - 1);
  if (roomAbove > reach && roomAbove >= roomBelow) middle = high - reach * unit(mix(key, 5));
  else if (roomBelow > reach) middle = low + reach * unit(mix(key, 5));
  middle = Math.min(high, Math.max(low, middle));

  // One half holds the high of the whole, and one its low: the half whose ends are nearer.
  const highComesFirst = open === next ? unit(mix(key, 6)) < 0.5 : open > next;
  const lowComesFirst = open === next ? !highComesFirst : open < next;
  const above = 0.5 * reach * unit(mix(key, 7));
  const below = 0.5 * reach * unit(mix(key, 8));

  const spare = volume - 2 * ticksOfHalf;
  const volumeOfFirst = ticksOfHalf + Math.floor(spare * (0.35 + 0.3 * unit(mix(key, 9))));

  return [
    {
      key: mix(key, 10),
      open,
      next: middle,
      high: highComesFirst ? high : Math.min(high, Math.max(open, middle) + above),
      low: lowComesFirst ? low : Math.max(low, Math.min(open, middle) - below),
      volume: volumeOfFirst,
      volumeBefore,
    },
    {
      key: mix(key, 11),
      open: middle,
      next,
      high: highComesFirst ? Math.min(high, Math.max(middle, next) + above) : high,
      low: lowComesFirst ? Math.max(low, Math.min(middle, next) - below) : low,
      volume: volume - volumeOfFirst,
      volumeBefore: volumeBefore + volumeOfFirst,
    },
  ];
}

/** Every tick of a block; one of them is its high and one its low. */
function writeOut(stretch: Stretch, swingPerTick: number): Block {
  const { key, open, next, high, low } = stretch;
  const prices = new Float64Array(BLOCK_TICKS);
  const early = 1 + Math.floor(unit(mix(key, 12)) * 30);
  const late = early + 1 + Math.floor(unit(mix(key, 13)) * (BLOCK_TICKS - 2 - early));
  const rises = next > open;
  const corners: [tick: number, price: number][] = [
    [0, open],
    [early, rises ? low : high],
    [late, rises ? high : low],
    [BLOCK_TICKS, next],
  ];
  for (let leg = 0; leg < 3; leg++) {
    const [from, start] = corners[leg]!;
    const [to, end] = corners[leg + 1]!;
    prices[from] = start;
    for (let tick = from + 1; tick < to; tick++) {
      const straight = start + ((end - start) * (tick - from)) / (to - from);
      const noise = 2 * swingPerTick * open * (unit(mix(key, 100 + tick)) - 0.5);
      prices[tick] = Math.min(high, Math.max(low, straight + noise));
    }
  }

  const volumeBefore = new Float64Array(BLOCK_TICKS);
  const spare = stretch.volume - BLOCK_TICKS;
  let given = 0;
  for (let tick = 0; tick < BLOCK_TICKS; tick++) {
    volumeBefore[tick] = stretch.volumeBefore + tick + given;
    const share = (2 * unit(mix(key, 200 + tick))) / (BLOCK_TICKS - tick);
    given += Math.floor((spare - given) * Math.min(1, share));
  }
  return { prices, volumeBefore };
}
