import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { positionClosedError } from '@/execution/closing/positionClosed';
import { VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { rowActionBusy } from '../actions/rowActions';
import { isClosedHere, resetClosedHere } from './closedHere';
import { closePosition, type CloseOrder } from './closePosition';
import type { ClosingRoad } from './closePositions';

const said: string[] = [];
const closeSigned = vi.fn<ClosingRoad['closeSigned']>();
const closePaper = vi.fn<ClosingRoad['closePaper']>();
const placeOrder = vi.fn<ClosingRoad['placeOrder']>();
const sizeOf = vi.fn<ClosingRoad['sizeOf']>();
const leftOf = vi.fn<ClosingRoad['leftOf']>();
const road: ClosingRoad = {
  isLive: true,
  user: { walletAddress: '0xaa', subject: 'user' },
  closeSigned,
  closeAllSigned: () => Promise.reject(new Error('not here')),
  closePaper,
  placeOrder,
  sizeOf,
  leftOf,
  priceOf: async () => 101,
  szDecimalsOf: () => 5,
  t,
  say: (kind, text) => void said.push(`${kind}: ${text}`),
};

const position = {
  id: 'p1',
  symbol: 'BTC',
  side: 'long',
  size: 2.5,
  mark: 100,
  entry: 90,
  leverage: 10,
} as const;
const whole: CloseOrder = { position, part: null, limitPx: null };
const closed = { status: 'filled', venueOrderId: 1 } as const;
const listed = { ...position, coin: 'BTC' };

beforeEach(() => {
  said.length = 0;
  vi.resetAllMocks();
  sizeOf.mockResolvedValue(2.5);
  leftOf.mockResolvedValue(1.5);
});
afterEach(() => {
  dismissAllDialogs();
  resetClosedHere();
});

test.each([
  ['ok: Position closed', null, { totalSz: '2.5' }],
  ['ok: Position reduced by 40%', null, { totalSz: '1' }],
  ['ok: Position reduced by 40%', 1, {}],
  ['ok: Position reduced by 40%', 1, { totalSz: '1', remainingSize: '' }],
])('%s, of which %s was to go', async (text, part, outcome) => {
  closeSigned.mockResolvedValue({ ...closed, ...outcome });
  await closePosition({ ...whole, part }, road);
  expect(said).toEqual([text]);
  expect(isClosedHere(listed)).toBe(text.endsWith('closed'));
  expect(closeSigned).toHaveBeenCalledExactlyOnceWith({
    symbol: 'BTC',
    side: 'long',
    closeSize: part === null ? '2.5' : '1',
    isWhole: part === null,
    reviewedExitPrice: '101',
    quoteAgeMs: 0,
  });
});

test.each([
  ['ok: Position closed', 0],
  ['ok: Position reduced by 40%', 1.5],
  ['warn: 1 position filled less than requested — check Positions.', null],
])('%s, when less was there to close than anybody knew, and %s is left', async (text, left) => {
  leftOf.mockResolvedValue(left);
  closeSigned.mockResolvedValue({ ...closed, totalSz: '1' });
  await closePosition(whole, road);
  expect(said).toEqual([text]);
  expect(isClosedHere(listed)).toBe(left === 0);
});

test('the rest of a position can be closed while the venue is still asked how much it is', async () => {
  leftOf.mockReturnValue(new Promise(() => {}));
  closeSigned.mockResolvedValue({ ...closed, totalSz: '1' });
  void closePosition(whole, road);
  await expect.poll(() => leftOf).toHaveBeenCalledOnce();
  closeSigned.mockResolvedValue({ ...closed, totalSz: '2.5' });
  await closePosition(whole, road);
  expect(said).toEqual(['ok: Position closed']);
});

test('all of a position is also what it has grown by, and two quick taps are one', async () => {
  sizeOf.mockResolvedValue(4);
  let end!: (outcome: typeof closed & { totalSz: string }) => void;
  closeSigned.mockReturnValue(new Promise((resolve) => (end = resolve)));
  const runs = [closePosition(whole, road), closePosition(whole, road)];
  await expect.poll(() => closeSigned).toHaveBeenCalledOnce();
  expect(closeSigned.mock.calls[0]![0].closeSize).toBe('4');
  expect(rowActionBusy('close', ['BTC'])).toBe(true);
  end({ ...closed, totalSz: '4' });
  await Promise.all(runs);
  expect(said).toEqual(['ok: Position closed']);
  expect(rowActionBusy('close', ['BTC'])).toBe(false);
});

test.each([
  ['at market', null],
  ['at a limit', 99],
])('no more is closed %s than was typed, though the position has grown', async (_, limitPx) => {
  sizeOf.mockResolvedValue(4);
  closeSigned.mockResolvedValue({ ...closed, totalSz: '3' });
  placeOrder.mockResolvedValue({ ...closed, totalSz: '3' });
  await closePosition({ ...whole, atMost: 3, limitPx }, road);
  const [order] = [...closeSigned.mock.calls, ...placeOrder.mock.calls].flat();
  expect(order).toMatchObject(limitPx ? { size: '3' } : { closeSize: '3', isWhole: false });
  expect(said).toEqual(['ok: Position reduced by 75%']);
});

test('a position that something else has closed is not closed by the order', async () => {
  closeSigned.mockRejectedValue(positionClosedError());
  expect(await closePosition(whole, road)).toEqual({ result: 'gone' });
  expect(said).toEqual(['info: This position is already closed.']);
});

test('on paper a part is a share in whole percent', async () => {
  await closePosition({ ...whole, part: 0.835 }, { ...road, isLive: false });
  expect(closePaper).toHaveBeenCalledWith({ id: 'p1', fraction: '0.33' });
  expect(said).toEqual(['ok: Position reduced by 33%']);
});

const refusal = (book = '100.5@100.6') =>
  new VenueOrderRejectedError(`Post only order would have immediately matched, bbo was ${book}.`);
const limit: CloseOrder = { ...whole, limitPx: 99 };

async function choose(key: string) {
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  answerDialog(dialogStore.getState().open[0]!.id, key);
}

test.each([
  ['rest', { price: '100.6', tif: 'Alo' }, 'resting', 'ok: Reduce-only limit order placed'],
  ['now', { price: '99', tif: 'Ioc' }, 'filled', 'ok: Position closed'],
] as const)('a limit that would execute asks first: %s', async (key, order, status, text) => {
  placeOrder.mockRejectedValueOnce(refusal());
  placeOrder.mockResolvedValueOnce({ status, venueOrderId: 2 });
  const running = closePosition(limit, road);
  await choose(key);
  await running;
  expect(placeOrder).toHaveBeenCalledTimes(2);
  expect(placeOrder.mock.calls[1]![0]).toMatchObject({
    side: 'short',
    size: '2.5',
    reduceOnly: true,
    ...order,
  });
  expect(said).toEqual([text]);
});

test('a limit that is to rest follows the market that moves on, but not for ever', async () => {
  const prices = () => placeOrder.mock.calls.map(([{ price }]) => price);
  placeOrder.mockRejectedValueOnce(refusal()).mockRejectedValueOnce(refusal('100.8@100.9'));
  placeOrder.mockRejectedValueOnce(refusal('101@101.1'));
  placeOrder.mockResolvedValueOnce({ status: 'resting', venueOrderId: 2 });
  const running = closePosition(limit, road);
  await choose('rest');
  await running;
  expect(prices()).toEqual(['99', '100.6', '100.9', '101.1']);

  placeOrder.mockReset().mockRejectedValue(refusal());
  const hopeless = closePosition(limit, road);
  await choose('rest');
  await hopeless;
  expect(prices()).toHaveLength(5);
});

test('what is to rest follows no market in the name of somebody else', async () => {
  placeOrder.mockRejectedValueOnce(refusal()).mockImplementationOnce(async () => {
    advanceIntentSession();
    throw refusal();
  });
  const running = closePosition(limit, road);
  await choose('rest');
  await running;
  expect(placeOrder).toHaveBeenCalledTimes(2);
});

test('a question that outlives its user sends nothing', async () => {
  placeOrder.mockRejectedValueOnce(refusal());
  const running = closePosition(limit, road);
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  advanceIntentSession();
  await choose('now');
  await running;
  expect(placeOrder).toHaveBeenCalledOnce();
  expect(said).toEqual([]);
});
