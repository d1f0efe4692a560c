import { closedTrades } from '@/portfolio/fills/tradeEpisodes';
import { parseUserFills } from '@/venue/history/fills';
import { sentFill } from '@/venue/testing/accountAnswers';
import { timesAsLong, type Bench } from './bench';

const benches: Bench[] = [
  { name: 'fills', mark: 1.6, measure: fills },
  { name: 'trades', mark: 8, measure: trades },
];

export default benches;

/** From the text of an answer to checked records, against nothing but parsing it. */
function fills(): number {
  const text = JSON.stringify(
    Array.from({ length: 2000 }, (_, index) =>
      sentFill({ px: String(90_000 + index), tid: index + 1, hash: `0x${'ab'.repeat(32)}` }),
    ),
  );
  return timesAsLong(
    () => parseUserFills(JSON.parse(text), '0xabc'),
    () => JSON.parse(text),
  );
}

/** All trades of a full answer, of four fills each, against reading it. */
function trades(): number {
  const positions = ['0.1', '0.2', '0.1', '0']; // before each fill, the newest first
  const text = JSON.stringify(
    Array.from({ length: 2000 }, (_, index) =>
      sentFill({
        coin: ['BTC', 'ETH', 'SOL'][Math.floor(index / 4) % 3],
        side: index % 4 < 2 ? 'A' : 'B',
        startPosition: positions[index % 4],
        px: String(90_000 + (index % 700) / 10),
        time: 1_700_000_000_000 - index * 1000,
        tid: index + 1,
      }),
    ),
  );
  const fillsOf = () => parseUserFills(JSON.parse(text), '0xabc');
  const list = fillsOf();
  return timesAsLong(() => closedTrades(list), fillsOf);
}
