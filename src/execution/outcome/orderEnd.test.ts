import { expect, test, vi } from 'vitest';
import { orderRoad, type OrderRoad } from '../posting/orderRoad';
import { readOrderEnd } from './orderEnd';

const CLOID = `0x${'ab'.repeat(16)}`;
const order = (sz: string, oid = 7) => ({
  oid,
  timestamp: 1,
  coin: 'ETH',
  side: 'B',
  limitPx: '99',
  sz,
  origSz: '4',
  orderType: 'Limit',
  reduceOnly: false,
});
const status = (word: string, sz: string) => ({
  status: 'order',
  order: { status: word, order: order(sz), statusTimestamp: 2 },
});
const row = (word: string, sz: string, oid?: number) => ({
  order: order(sz, oid),
  status: word,
  statusTimestamp: 2,
});
const SILENCE = null;

test.each<[string, string | null, unknown[], string | null]>([
  ['is told by its status', CLOID, [status('canceled', '3')], '3'],
  ['is told under a new word', CLOID, [status('lapsed', '3')], '3'],
  [
    'waits for records that lag behind',
    CLOID,
    [status('open', '4'), [], status('canceled', '3')],
    '3',
  ],
  ['is found in the history', CLOID, [SILENCE, [row('canceled', '3'), row('open', '4')]], '3'],
  ['is that of this order', null, [[row('canceled', '1', 8), row('filled', '0.0')]], '0.0'],
  ['stays unknown', null, [[row('open', '4')], SILENCE], null],
])('what was left of a cancelled order %s', async (_, cloid, answers, left) => {
  const ask = vi.fn(async () => {
    const answer = answers.shift();
    if (!answer) throw new TypeError('Failed to fetch');
    return { answer, clockSample: null, observedAtMs: null };
  });
  const road: OrderRoad = { ...orderRoad, ask, wait: async () => {} };
  const reading = readOrderEnd({ user: '0xaa', oid: 7, cloid }, road);
  if (left === null) await expect(reading).rejects.toThrow("hasn't confirmed");
  else expect(await reading).toMatchObject({ left, at: 2 });
});

test('a status without a time tells at once what was left', async () => {
  const { statusTimestamp: _, ...untimed } = status('canceled', '3').order;
  const answer = { status: 'order', order: untimed };
  const ask = vi.fn(async () => ({ answer, clockSample: null, observedAtMs: null }));
  const road: OrderRoad = { ...orderRoad, ask, wait: async () => {} };
  const end = await readOrderEnd({ user: '0xaa', oid: 7, cloid: CLOID }, road);
  expect(end).toEqual({ status: 'canceled', left: '3', at: null });
  expect(ask).toHaveBeenCalledTimes(1);
});
