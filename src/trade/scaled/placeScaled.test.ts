import { expect, test, vi } from 'vitest';
import {
  OrderUnverifiedError,
  VenueOrderRejectedError,
  VenueTimeoutError,
} from '@/execution/posting/venueErrors';
import { t } from '@/i18n/translator';
import { UserError } from '@/i18n/userError';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import { buildScaledLadder } from '../ticket/scaled/scaledLadder';
import { placeScaled, scaledResultLine, type ScaledRoad } from './placeScaled';

const spec = {
  symbol: 'BTC',
  lower: 100,
  upper: 110,
  sizeCoin: 5,
  count: 5,
  distribution: 'random',
  variancePct: 5,
  seed: 7,
} as const;
const ladder = buildScaledLadder({ ...spec, szDecimals: 2 });
const request = { side: 'long', spec, ladder, leverage: 10, szDecimals: 2, avbl: 1000 } as const;

/** @param fail what happens instead, by the number of the order */
async function run(fail: { [n: number]: Error } = {}, changes: Partial<ScaledRoad> = {}) {
  const sent: SignedOrderParams[] = [];
  const result = await placeScaled(request, {
    bestPrices: () => ({ bid: 119, ask: 120 }),
    mid: () => 119.5,
    preSubmit: () => {},
    ensureMargin: async () => {},
    async submit(params) {
      sent.push(params);
      const failure = fail[sent.length];
      if (failure) throw failure;
    },
    isInDoubt: () => true,
    onProgress: () => {},
    ...changes,
  });
  return { sent, result, line: scaledResultLine(t, result) };
}

test('what was previewed is what is sent, each order once and under its own id', async () => {
  const ensureMargin = vi.fn<ScaledRoad['ensureMargin']>(async () => {});
  const { sent, result } = await run({}, { ensureMargin });
  expect(result).toEqual({ placed: 5, total: 5 });
  expect(sent.map(({ price: px, size: sz }) => ({ px, sz }))).toEqual(ladder.rungs.toReversed());
  expect(new Set(sent.map(({ clientOrderId }) => clientOrderId)).size).toBe(5);
  expect(sent.every(({ tif, reduceOnly }) => tif === 'Alo' && !reduceOnly)).toBe(true);
  const margin = sent.reduce((sum, { collateral }) => sum + Number(collateral), 0);
  expect(ensureMargin.mock.calls).toEqual([[margin.toFixed(2)]]);
});

test('a refused order ends it', async () => {
  const { sent, line } = await run({ 3: new VenueOrderRejectedError('No room for it.') });
  expect(sent).toHaveLength(3);
  expect(line).toBe('2 of 5 orders placed — the rest were not sent: No room for it.');
});

test('nobody reads that nothing was sent when something was', async () => {
  const unread = new UserError('balanceReadFailed', 'No balance — nothing was sent.');
  expect((await run({ 1: unread })).line).toMatch(/^0 of 5 .* Nothing was sent — try again\.$/);
  expect((await run({ 2: unread })).line).toBe('1 of 5 orders placed — the rest were not sent');
});

test('a lost answer is told as such only when the order itself was sent', async () => {
  const lost = await run({ 4: new OrderUnverifiedError() });
  expect(lost.sent).toHaveLength(4);
  expect(lost.line).toMatch(/^3 placed · order 4 may have gone through · 1 not sent\./);
  const before = await run({ 1: new VenueTimeoutError() }, { isInDoubt: () => false });
  expect(before.line).toMatch(/^0 of 5 orders placed — stopped: /);
});

test('a margin move whose answer was lost is no order that may have gone through', async () => {
  const { sent, line } = await run(
    {},
    {
      ensureMargin: () => Promise.reject(new VenueTimeoutError()),
    },
  );
  expect(sent).toEqual([]);
  expect(line).toMatch(/^0 of 5 orders placed — stopped: /);
});

test('a market that has fallen below the upper price refuses it before anything is signed', async () => {
  const ensureMargin = vi.fn<ScaledRoad['ensureMargin']>();
  const { sent, line } = await run(
    {},
    { bestPrices: () => ({ bid: 109, ask: 110 }), ensureMargin },
  );
  expect(sent).toEqual([]);
  expect(ensureMargin).not.toHaveBeenCalled();
  expect(line).toMatch(/Upper must be below the market for a buy$/);
});

test('a setting that changes on the way stops it before the next signature', async () => {
  let asked = 0;
  const { sent, result } = await run(
    {},
    {
      preSubmit() {
        if (++asked === 4) throw new Error('changed');
      },
    },
  );
  expect(sent).toHaveLength(2);
  expect(result).toMatchObject({ placed: 2, stop: { kind: 'gate' } });
});
