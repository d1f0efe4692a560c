/*
 * Measures the sandbox as its clients meet it: processor time over sockets, heap growth over
 * requests, and the time a fresh process needs to start. The first two run the sandbox in this
 * process on a clock moved by hand, half a second before each tick, so a simulated minute takes
 * only as long as its work. The third starts child processes and reads the real clock.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { WebSocket } from 'ws';
import { startSandbox } from '../sandbox/start';
import { Trader } from '../sandbox/trader';
import type { Bench } from './bench';

const START = Date.UTC(2026, 0, 10, 12, 30);
const TICK_MS = 500;

const benches: Bench[] = [
  { name: 'sandbox-served-share', mark: 0.5, measure: servedShare },
  { name: 'sandbox-served-memory', mark: 1.1, measure: servedMemory },
  { name: 'sandbox-start', mark: 4, measure: startAgainstBareStart },
];

export default benches;

/** Processor time for each second of a busy market, over the sockets of 3 clients, theirs included. */
async function servedShare(): Promise<number> {
  // The sandbox reads this variable through the closure, so raising it is all that moves its time.
  let now = START;
  const options = { now: () => now, isTicking: false, extraMarkets: 292 };
  const sandbox = await startSandbox(options);
  const coins = sandbox.world.venue
    .markets()
    .flatMap(({ dex, coin }) => (dex === 'spot' ? [] : coin));
  for (let client = 0; client < 3; client++) {
    const socket = new WebSocket(`${sandbox.origin.replace('http', 'ws')}/ws`);
    await once(socket, 'open');
    const subscribe = (subscription: object) =>
      socket.send(JSON.stringify({ method: 'subscribe', subscription }));
    for (const coin of coins) subscribe({ type: 'activeAssetCtx', coin });
    for (const coin of coins.slice(0, 20)) subscribe({ type: 'l2', c: coin });
    // The listener is set before the ping goes out, so the answer cannot slip by. Waiting for it
    // keeps the handling of the subscriptions out of the measured span.
    const pong = untilPong(socket);
    socket.send('{"method":"ping"}');
    await pong;
  }

  const seconds = 60;
  const before = process.cpuUsage();
  // 60 seconds at 500 ms a tick make 120 ticks.
  for (let tick = 0; tick < (seconds * 1000) / TICK_MS; tick++) {
    now += TICK_MS;
    sandbox.tick();
    // Lets the frames out, and in at the clients.
    await new Promise((resolve) => setImmediate(resolve));
  }
  const { user, system } = process.cpuUsage(before);
  await sandbox.close();
  // cpuUsage counts microseconds: 30,000,000 of them over 60 simulated seconds give 0.5.
  return (user + system) / 1e6 / seconds;
}

/** Whatever was sent before is answered before. */
function untilPong(socket: WebSocket): Promise<void> {
  return new Promise((resolve) => {
    socket.on('message', (data) => {
      if (`${data as Buffer}` === '{"channel":"pong"}') resolve();
    });
  });
}

/** The heap after 10,000 requests against that after the first 4,000, when the log is full. */
async function servedMemory(): Promise<number> {
  let now = START;
  const sandbox = await startSandbox({ now: () => now, isTicking: false });
  const trader = new Trader(sandbox.origin, 'trader@example.org', () => now);
  await trader.signIn();
  // Each round makes four requests and moves the clock by one tick. The heap is read after a
  // forced collection, so garbage does not count as growth.
  const ask = async (rounds: number) => {
    for (let round = 0; round < rounds; round++) {
      now += TICK_MS;
      sandbox.tick();
      await trader.ask('get', '/v1/positions');
      await trader.ask('get', '/v1/notifications');
      await trader.ask('get', '/v1/markets');
      await trader.read('l2Book', { coin: 'BTC' });
    }
    // The flag has to be set before the new context is made, since a context gets `gc` only at its
    // creation.
    setFlagsFromString('--expose-gc');
    (runInNewContext('gc') as () => void)();
    return process.memoryUsage().heapUsed;
  };
  // 1000 rounds are 4,000 requests; the 1500 that follow bring the total to 10,000.
  const before = await ask(1000);
  const after = await ask(1500);
  await sandbox.close();
  return after / before;
}

/** From nothing to its first line, against a program that only prints one. */
async function startAgainstBareStart(): Promise<number> {
  const ports = { SANDBOX_PORT: '0', SANDBOX_CONTROL_PORT: '0' };
  const firstLine = async (args: string[]) => {
    const start = performance.now();
    const child = spawn('node_modules/.bin/tsx', args, { env: { ...process.env, ...ports } });
    // The first chunk on stdout ends the timing, so a program that printed nothing would leave
    // this waiting.
    await once(child.stdout, 'data');
    child.kill();
    return performance.now() - start;
  };
  const bare: number[] = [];
  const whole: number[] = [];
  // Bare and whole starts alternate, so a slow spell of the machine touches both sides; the
  // quickest of three is kept for each.
  for (let round = 0; round < 3; round++) {
    bare.push(await firstLine(['-e', 'console.log(1)']));
    whole.push(await firstLine(['sandbox/main.ts']));
  }
  return Math.min(...whole) / Math.min(...bare);
}
