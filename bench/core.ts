import type { ServerMarketRow } from '@contract/backend';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { answerOf, api } from '@/core/backend/api';
import { clearSure, pumpTimers, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { timesAsLong, type Bench } from './bench';

const benches: Bench[] = [
  { name: 'idle-pump', mark: 2, measure: idlePump },
  { name: 'backend-read', mark: 1.7, measure: backendRead },
];

export default benches;

/** Every message of the venue pumps the timers: with none due that is little more than reading the clock. */
function idlePump(): number {
  const waiting = Array.from({ length: 500 }, (_, i) => sureTimeout(() => {}, 600_000 + i));
  const ratio = timesAsLong(
    () => repeat(pumpTimers),
    () => repeat(() => void clock.now()),
  );
  waiting.forEach(clearSure);
  return ratio;
}

function repeat(fn: () => void): void {
  for (let i = 0; i < 1_000_000; i++) fn();
}

/** The market catalogue through the app's client, against nothing but a request and its parsing. */
async function backendRead(): Promise<number> {
  const text = JSON.stringify(Array.from({ length: 300 }, (_, i) => market(i)));
  const server = createServer((_, answer) => {
    answer.setHeader('Content-Type', 'application/json');
    answer.end(text);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

  const plain: number[] = [];
  const client: number[] = [];
  for (let i = 0; i < 400; i++) {
    plain.push(
      await timed(async () => JSON.parse(await (await fetch(`${origin}/v1/markets`)).text())),
    );
    client.push(await timed(() => answerOf(api.GET('/v1/markets', { baseUrl: origin }))));
  }
  server.close();
  server.closeAllConnections();
  return median(client) / median(plain);
}

async function timed(run: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await run();
  return performance.now() - start;
}

const median = (times: number[]): number => times.sort((a, b) => a - b)[times.length >> 1]!;

const market = (i: number): ServerMarketRow => ({
  symbol: `COIN${i}`,
  name: `Coin number ${i}`,
  szDecimals: i % 6,
  maxLeverage: 20,
  price: `${1000 + i}.25`,
  markPrice: `${1000 + i}.5`,
  indexPrice: `${1000 + i}.75`,
  high24h: `${1100 + i}`,
  low24h: `${900 + i}`,
  change24hPct: '-1.25',
  fundingRate: '0.0000125',
  volume24h: `${i}234567.89`,
  openInterest: `${i}34567.8`,
});
