import { parseUserFills } from '@/venue/history/fills';
import { sentFill } from '@/venue/testing/accountAnswers';
import type { Bench } from './bench';

const benches: Bench[] = [{ name: 'fills', mark: 2, measure: fills }];

export default benches;

/** From the text of an answer to checked records, against nothing but parsing it. */
function fills(): number {
  const text = JSON.stringify(
    Array.from({ length: 2000 }, (_, index) =>
      sentFill({ px: String(90_000 + index), tid: index + 1, hash: `0x${'ab'.repeat(32)}` }),
    ),
  );
  const read: number[] = [];
  const parsed: number[] = [];
  for (let round = 0; round < 300; round += 1) {
    read.push(timed(() => parseUserFills(JSON.parse(text), '0xabc')));
    parsed.push(timed(() => JSON.parse(text)));
  }
  return Math.min(...read) / Math.min(...parsed);
}

function timed(run: () => void): number {
  const start = performance.now();
  run();
  return performance.now() - start;
}
