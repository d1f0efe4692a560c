/*
 * Measures the client's handling of venue messages: one packed book change, a stream of busy
 * seconds, and the heap after an hour of that stream. The first two are ratios against plain
 * unpacking or parsing of the same data, so a slower machine weighs on both sides. The heap is
 * compared with its own earlier size, after a forced collection each time.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { deflateRawSync, inflateRawSync } from 'node:zlib';
import { applyL2Diff, decodeL2, type L2Diff } from '@/venue/l2/frame';
import { timesAsLong, type Bench } from './bench';
import { MESSAGES_PER_SECOND, openBusyMarket } from './venue/busyMarket';

const benches: Bench[] = [
  { name: 'book-diff', mark: 2.2, measure: bookDiff },
  { name: 'busy-market', mark: 3, measure: busyMarket },
  { name: 'heap-after-an-hour', mark: 1.1, measure: heapAfterAnHour },
];

export default benches;

/** A packed change of the order book, decoded and applied, against the platform's own unpacking. */
function bookDiff(): number {
  // Bids run from 96,999 down to 96,900 and asks from 97,001 up to 97,100, best price first on
  // both sides.
  const side = (step: number) =>
    Array.from({ length: 100 }, (_, index) => ({ price: 97_000 + step * (index + 1), size: 1 }));
  const book = { bids: side(-1), asks: side(1) };
  // The second level of the asks, at 4, has price 97004 and size 0.49388.
  const levels = (step: number) =>
    [1, 4, 12, 41].map((at) => ({ p: String(97_000 + step * at), s: (at * 0.12347).toFixed(5) }));
  const diff = { c: 'BTC', t: 1.7e12, l: [levels(-1), levels(1)], r: [[99], [98]] };
  const bytes = deflateRawSync(JSON.stringify(diff));
  const packed = { c: bytes.toString('base64') };
  return timesAsLong(
    () => repeat(() => applyL2Diff(book, decodeL2(packed) as L2Diff)),
    () => repeat(() => JSON.parse(inflateRawSync(bytes).toString())),
  );
}

/** From the text of each message to the stores that screens read, against nothing but parsing it. */
async function busyMarket(): Promise<number> {
  const { hear, texts } = await openBusyMarket();
  // The texts are made before the timing, so building them costs neither side. 400 rounds go
  // through these 20 seconds 20 times.
  const seconds = Array.from({ length: 20 }, (_, second) => texts(second));
  let second = 0;
  const heard: number[] = [];
  const parsed: number[] = [];
  for (let round = 0; round < 400; round += 1) {
    const own = seconds[second % seconds.length]!;
    second += 1;
    heard.push(timed(() => hear(own)));
    parsed.push(timed(() => own.forEach((text) => JSON.parse(text))));
  }
  // Milliseconds for one second of messages: at 20 ms the line below says 50 times as fast.
  const perSecond = median(heard);
  console.log(
    `${MESSAGES_PER_SECOND} messages take ${perSecond.toFixed(1)} ms: ${Math.round(1000 / perSecond)} times as fast as they come`,
  );
  return perSecond / median(parsed);
}

async function heapAfterAnHour(): Promise<number> {
  setFlagsFromString('--expose_gc');
  const collect = runInNewContext('gc') as () => void;
  const heap = () => {
    collect();
    return process.memoryUsage().heapUsed;
  };
  const { hear, texts } = await openBusyMarket();
  // Shared by both calls of `hearUntil`, so the second goes on from 300 and does not replay the
  // first five minutes.
  let second = 0;
  const hearUntil = (end: number) => {
    for (; second < end; second += 1) hear(texts(second));
  };
  // The early reading comes after five minutes, so what is filled once at the beginning is in both
  // readings.
  hearUntil(300);
  const early = heap();
  hearUntil(3600);
  return heap() / early;
}

function repeat(what: () => void): void {
  for (let time = 0; time < 2000; time += 1) what();
}

function timed(run: () => void): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}

/**
 * Sorts a copy, so the caller's order stays. For an even count it takes the upper of the two
 * middle values: index 200 of 400.
 */
const median = (values: readonly number[]) =>
  [...values].sort((one, other) => one - other)[Math.floor(values.length / 2)]!;
