import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { cancelOutcome } from '@/execution/cancelling/cancelledOrders';
import { setExecutionFeatures } from '@/execution/executionFeatures';
import { persistMissingStops, readMissingStops } from '@/execution/missingStops/missingStops';
import { readOrderEnd } from '@/execution/outcome/orderEnd';
import { orderRoad } from '@/execution/posting/orderRoad';
import { VenueTimeoutError } from '@/execution/posting/venueErrors';
import { fakeDevice } from '@/execution/testing/fakeDevice';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { cancelAllOfKind, cancelOne, reachOfCancel, type CancellingRoad } from './cancelOrders';
import { releaseCloseAllLock, tryAcquireCloseAllLock } from './closeAllLock';
import { closePosition } from './closePosition';
import { closeAllPositions, type ClosingRoad } from './closePositions';

vi.mock('@/execution/outcome/orderEnd', () => ({ readOrderEnd: vi.fn() }));

const user = { walletAddress: '0xaa', subject: 'user' };
const said: string[] = [];
const say = (kind: string, text: string) => void said.push(`${kind}: ${text}`);

const closing = {
  closeSigned: vi.fn<ClosingRoad['closeSigned']>(),
  closeAllSigned: vi.fn<ClosingRoad['closeAllSigned']>(),
  closePaper: vi.fn<ClosingRoad['closePaper']>(),
  placeOrder: vi.fn<ClosingRoad['placeOrder']>(),
};
const closingRoad: ClosingRoad = {
  ...closing,
  isLive: true,
  user,
  sizeOf: async ({ size }) => size,
  leftOf: async () => null,
  priceOf: async () => 101,
  szDecimalsOf: () => 5,
  t,
  say,
};
const cancelling = {
  cancelSigned: vi.fn<CancellingRoad['cancelSigned']>(),
  cancelAllSigned: vi.fn<CancellingRoad['cancelAllSigned']>(),
  onCancelled: vi.fn<CancellingRoad['onCancelled']>(),
};
const waitingStop = {
  coin: 'xyz:TSLA',
  pendingParentOid: 5_000_000_001,
  isBuy: false,
  orderType: 'Stop Market',
  reduceOnly: true,
  triggerPx: '180.0',
} as TriggerOrderRow;
const cancellingRoad: CancellingRoad = {
  ...cancelling,
  listed: () => ({
    triggers: [waitingStop],
    basicFilledSz: new Map([[5_000_000_001, 0.4]]),
    basicRows: [],
  }),
  user,
  t,
  say,
};

/** The dialog that is open now, once there is one. */
async function asked() {
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  return dialogStore.getState().open[0]!;
}

async function confirm() {
  const { id, message } = await asked();
  answerDialog(id, 'confirm');
  return message;
}

beforeEach(() => {
  said.length = 0;
  vi.resetAllMocks();
  vi.mocked(readOrderEnd).mockRejectedValue(new Error('It rests.'));
  fakeDevice();
});
afterEach(dismissAllDialogs);

const all = { ids: ['p1', 'p2'], scope: { symbol: 'BTC', dexes: ['xyz'] } };
const counts = { closed: 0, partial: 0, failed: 0, attempted: 2, legs: [] };

test('after a close of all the user knows what remains', async () => {
  closing.closeAllSigned.mockResolvedValueOnce({ ...counts, partial: 1 });
  let running = closeAllPositions(all, closingRoad);
  expect(await confirm()).toBe('Market-close 2 open positions now.');
  await running;
  expect(said).toEqual(['err: 1 position filled less than requested — check Positions.']);
  expect(closing.closeAllSigned.mock.calls[0]![0]).toMatchObject({
    scope: all.scope,
    owner: { wallet: '0xaa', subject: 'user' },
  });

  closing.closeAllSigned.mockRejectedValueOnce(new Error('Nothing was closed.'));
  running = closeAllPositions(all, closingRoad);
  await confirm();
  await running;
  expect(said.at(-1)).toBe('err: Nothing was closed.');
  expect((await asked()).message).toBe('2 positions could not be closed — try again.');
});

test('after a close of all the user knows which one is still open', async () => {
  const leg = { coin: 'TSLA', requestedSize: '1' } as const;
  const legs = [
    { ...leg, symbol: 'BTC', outcome: 'closed' as const },
    { ...leg, symbol: 'xyz:TSLA', outcome: 'failed' as const },
  ];
  closing.closeAllSigned.mockResolvedValueOnce({ ...counts, closed: 1, failed: 1, legs });
  const running = closeAllPositions(all, closingRoad);
  await confirm();
  await running;
  expect((await asked()).message).toBe(
    '1 position could not be closed — try again.\nTSLAUSDC · xyz',
  );
  expect(said).toEqual([]);
});

test.each([
  [false, 'Market-close 2 open positions now.'],
  [
    true,
    'Market-close 2 open positions now.\nOpen orders and TWAPs go on and can open new positions.',
  ],
])('with orders that go on (%s) a close of all asks: %s', async (opensMore, question) => {
  closing.closeAllSigned.mockResolvedValueOnce(counts);
  const running = closeAllPositions({ ...all, opensMore }, closingRoad);
  expect(await confirm()).toBe(question);
  await running;
});

test('positions that may be closed are not called open', async () => {
  const unproven = { symbol: 'BTC', coin: 'BTC', requestedSize: '1', outcome: 'unproven' } as const;
  closing.closeAllSigned
    .mockRejectedValueOnce(new VenueTimeoutError())
    .mockResolvedValueOnce({ ...counts, failed: 1, firstError: 'Check.', legs: [unproven] });
  for (const text of ['err: This may have gone through.', 'err: Check.']) {
    const running = closeAllPositions(all, closingRoad);
    await confirm();
    await running;
    expect(said.at(-1)).toContain(text);
    expect(dialogStore.getState().open).toEqual([]);
  }
});

test('whoever has gone on reads which tap was refused', async () => {
  const about: (string | undefined)[] = [];
  const told = { say: (_: string, __: string, tap?: string) => void about.push(tap) };
  const refused = new Error('Try later.');
  cancelling.cancelSigned.mockRejectedValue(refused);
  closing.closeSigned.mockRejectedValue(refused);
  closing.closeAllSigned.mockRejectedValue(refused);
  await cancelOne(
    { symbol: 'xyz:GOLD', venueOrderId: '7', name: 'GOLD' },
    { ...cancellingRoad, ...told },
  );
  const sol = { id: 'p1', symbol: 'SOL', side: 'long', size: 2, mark: 1, entry: 1 } as const;
  const order = { position: { ...sol, leverage: 5 }, part: null, limitPx: null };
  await closePosition(order, { ...closingRoad, ...told });
  const running = closeAllPositions({ ...all, scope: {} }, { ...closingRoad, ...told });
  await confirm();
  await running;
  expect(about).toEqual(['GOLDUSDC · xyz · Cancel', 'SOLUSDC · Close', 'Close All']);
});

test('one close of all at a time', async () => {
  tryAcquireCloseAllLock('0xaa', 'another');
  const running = closeAllPositions(all, closingRoad);
  await confirm();
  await running;
  releaseCloseAllLock('0xaa', 'another');
  expect(said).toEqual(['info: Another close is still running — wait for it to finish.']);
  expect(closing.closeAllSigned).not.toHaveBeenCalled();
});

test('what has filled of a cancelled order has no stops any more, and its user reads so', async () => {
  const order = { symbol: 'xyz:TSLA', venueOrderId: '5000000001', name: 'TSLA' };
  cancelling.cancelSigned.mockResolvedValue({ status: 'cancelled' });
  await cancelOne({ ...order, venueOrderId: '5000000002' }, cancellingRoad);
  expect(dialogStore.getState().open).toEqual([]);
  await cancelOne(order, cancellingRoad);
  const { id, message } = await asked();
  expect(message).toMatch(/^0.4 TSLA of the cancelled order had filled. Its take/);

  // Should the app end now, the next start tells it.
  const stop = { symbol: 'xyz:TSLA', side: 'long', kind: 'sl', triggerPx: '180.0' };
  const left = () => readMissingStops(user.walletAddress);
  await expect.poll(left).toMatchObject([stop]);
  answerDialog(id, 'ok');
  await expect.poll(left).toEqual([]);
});

test('so they do where the answer to the cancel was lost, and the order is gone', async () => {
  const order = { symbol: 'xyz:TSLA', venueOrderId: '5000000001', name: 'TSLA' };
  const left = async () => (await readMissingStops(user.walletAddress)).length;
  const leftWhileSent: number[] = [];
  cancelling.cancelSigned.mockImplementation(async () => {
    leftWhileSent.push(await left());
    throw new VenueTimeoutError();
  });
  // It may go yet: somebody has to keep looking.
  const watchStopsLeftOpen = vi.fn();
  setExecutionFeatures({ watchStopsLeftOpen });
  await cancelOne(order, cancellingRoad);
  await expect.poll(() => watchStopsLeftOpen.mock.calls).toEqual([[user.walletAddress]]);
  expect(dialogStore.getState().open).toEqual([]);
  expect(await left()).toBe(1);

  vi.mocked(readOrderEnd).mockResolvedValue({ status: 'canceled', left: '0.6', at: 0 });
  await cancelOne(order, cancellingRoad);
  const { id, message } = await asked();
  expect(message).toMatch(/^0.4 TSLA of the cancelled order had filled. Its take/);
  answerDialog(id, 'ok');
  await expect.poll(left).toBe(0);

  cancelling.cancelSigned.mockRejectedValue(new Error('Try later.'));
  await cancelOne(order, cancellingRoad);
  await expect.poll(left).toBe(0);
  expect(leftWhileSent).toEqual([1, 1]);
});

test('what became of an order of this app is asked for two units of the allowance, not 120', async () => {
  const cloid = `0x${'1'.repeat(32)}`;
  const row = { oid: 5_000_000_001, cloid } as BasicOrderRow;
  const listed = () => ({ ...cancellingRoad.listed(), basicRows: [row] });
  const order = { oid: row.oid, cloid, origSz: '1.0', sz: '0.6' };
  const answer = { status: 'order', order: { status: 'canceled', order } };
  const ask = vi.spyOn(orderRoad, 'ask');
  ask.mockResolvedValue({ answer, clockSample: null, observedAtMs: null });
  cancelling.cancelSigned.mockRejectedValue(new VenueTimeoutError());
  const named = { symbol: 'xyz:TSLA', venueOrderId: String(row.oid), name: '' };
  await cancelOne(named, { ...cancellingRoad, listed });
  expect((await asked()).message).toMatch(/^0.4 TSLA of the cancelled order had filled/);
  expect(ask.mock.calls.map(([{ type }]) => type)).toEqual(['orderStatus']);
});

test.each([
  [
    'one',
    () => cancelOne({ symbol: 'xyz:TSLA', venueOrderId: '5000000001', name: '' }, cancellingRoad),
  ],
  [
    'all',
    async () => {
      const plan = { kind: 'basic', cancellable: 1, unconfirmed: 0, dexes: [] } as const;
      const running = cancelAllOfKind(plan, cancellingRoad);
      await confirm();
      await running;
    },
  ],
])('a cancel of %s that comes second asks what has ended the order', async (_, cancel) => {
  const counts = { cancelled: 0, failed: 0, attempted: 1, cancelledOids: [] };
  cancelling.cancelSigned.mockResolvedValue({ status: 'already_terminal' });
  cancelling.cancelAllSigned.mockResolvedValue(counts);
  vi.mocked(readOrderEnd).mockResolvedValueOnce({ status: 'filled', left: '0.0', at: 0 });
  await cancel();
  await new Promise(setImmediate);
  expect(dialogStore.getState().open).toEqual([]);

  vi.mocked(readOrderEnd).mockResolvedValueOnce({ status: 'canceled', left: '0.6', at: 0 });
  await cancel();
  expect((await asked()).message).toMatch(/^0.4 TSLA of the cancelled order had filled/);
});

test('a stop whose loss is still unread is not forgotten over an order that stays', async () => {
  const unread = { symbol: 'xyz:TSLA', side: 'long', kind: 'sl', triggerPx: '170.0' } as const;
  await persistMissingStops([{ ...unread, user: user.walletAddress, at: 1 }]);
  cancelling.cancelSigned.mockRejectedValue(new Error('Try later.'));
  await cancelOne({ symbol: 'xyz:TSLA', venueOrderId: '5000000001', name: '' }, cancellingRoad);
  await new Promise(setImmediate);
  expect(await readMissingStops(user.walletAddress)).toMatchObject([unread]);
});

test('a cancelled order is hidden, one that could not be cancelled stays, and the user hears which', async () => {
  const order = { symbol: 'BTC', venueOrderId: '5000000001', name: 'BTCUSDC, Buy 0.1, Price 90' };
  cancelling.cancelSigned
    .mockResolvedValueOnce({ status: 'cancelled' })
    .mockResolvedValueOnce({ status: 'already_terminal' })
    .mockRejectedValueOnce(new Error('Try later.'));
  const hears = vi.fn(say);
  for (let times = 0; times < 3; times += 1) {
    await cancelOne(order, { ...cancellingRoad, say: hears });
  }
  expect(cancelling.onCancelled.mock.calls).toEqual([[[5_000_000_001]], [[5_000_000_001]]]);
  // Above a sentence that names the order its market would stand twice.
  const headings = hears.mock.calls.map(([, , about]: unknown[]) => about);
  expect(headings).toEqual([undefined, 'BTCUSDC · Cancel', 'BTCUSDC · Cancel']);
  expect(said).toEqual([
    'ok: Order cancelled: BTCUSDC, Buy 0.1, Price 90',
    'info: This order already filled or was cancelled — nothing was changed.',
    'err: Try later.',
  ]);
});

test.each([
  ['basic', { cancellable: 2, unconfirmed: 1 }],
  ['trigger', { cancellable: 3, unconfirmed: 0 }],
] as const)('of all %s orders a cancel reaches those that the venue has named', (kind, reach) => {
  const orders = {
    listed: [{ venueOrderId: '7' }, { venueOrderId: '' }],
    venueOnly: [{}],
    conditional: [{}, {}, {}],
  } as unknown as Parameters<typeof reachOfCancel>[1];
  expect(reachOfCancel(kind, orders)).toEqual({ kind, ...reach });
});

test('a cancel of all tells of the orders that it cannot reach', async () => {
  const plan = { kind: 'basic', cancellable: 0, unconfirmed: 2, dexes: [] } as const;
  const note = "2 order(s) can't be cancelled yet and stay listed.";
  await cancelAllOfKind(plan, cancellingRoad);
  expect(said).toEqual([`err: ${note}`]);

  cancelling.cancelAllSigned.mockResolvedValue({
    cancelled: 1,
    failed: 1,
    attempted: 2,
    firstError: 'Still open.',
    cancelledOids: ['7'],
  });
  const running = cancelAllOfKind({ ...plan, cancellable: 3 }, cancellingRoad);
  expect(await confirm()).toBe(`Cancel all 3 orders in this tab?\n${note}`);
  await running;
  expect(cancelling.onCancelled).toHaveBeenCalledWith([7]);
  expect(said.at(-1)).toBe('err: Cancelled 1 of 2. The rest are still open. Still open.');

  const outcome = cancelOutcome(['7', '8'], { kind: 'unproven', message: '' });
  cancelling.cancelAllSigned.mockResolvedValue(outcome);
  const again = cancelAllOfKind({ ...plan, cancellable: 2 }, cancellingRoad);
  await confirm();
  await again;
  expect(said.at(-1)).toBe(`err: ${outcome.firstError}`);
});

test.each([
  ['Orders cancelled: 1', undefined],
  ['These orders already filled or were cancelled — nothing was changed.', 'already canceled'],
])('a cancel of all ends with "%s"', async (text, refusal) => {
  const leg = refusal
    ? { kind: 'error' as const, message: refusal }
    : { kind: 'cancelled' as const };
  cancelling.cancelAllSigned.mockResolvedValue(cancelOutcome(['7'], { kind: 'legs', legs: [leg] }));
  const plan = { kind: 'basic', cancellable: 1, unconfirmed: 0, dexes: [] } as const;
  const running = cancelAllOfKind(plan, cancellingRoad);
  await confirm();
  await running;
  expect(said.at(-1)).toContain(text);
});
