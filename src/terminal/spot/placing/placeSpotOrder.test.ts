import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { OrderUnverifiedError, VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import type { SpotOrderOutcome, SpotOrderRequest } from '@/execution/spot/submitSignedSpotOrder';
import { t } from '@/i18n/translator';
import { userMessage } from '@/i18n/userMessage';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import type { SpotTicketOrder } from '../ticket/spotTicketOrder';
import { placeSpotOrder } from './placeSpotOrder';

const RESTING: SpotOrderOutcome = { status: 'resting', venueOrderId: 1 };
const submit = vi.fn<(request: SpotOrderRequest) => Promise<SpotOrderOutcome>>();
let book = { bid: 0, ask: 0 };

beforeEach(() => {
  book = { bid: 25, ask: 25.01 };
  submit.mockReset().mockResolvedValue(RESTING);
});
afterEach(dismissAllDialogs);

const order = (changes: Partial<SpotTicketOrder> = {}): SpotTicketOrder => ({
  market: { index: 107, displayName: 'HYPE', quoteSymbol: 'USDC', szDecimals: 2 },
  side: 'buy',
  type: 'Limit',
  size: '2',
  price: '25.5',
  ioc: false,
  ...changes,
});
const place = (changes?: Partial<SpotTicketOrder>, setUp: (() => Promise<void>) | null = null) =>
  placeSpotOrder(order(changes), { setUp, bestPrices: () => book, submit, t });

/** The question, once it is asked. */
async function asked() {
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  return dialogStore.getState().open[0]!;
}
const choose = async (key: string) => answerDialog((await asked()).id, key);

const refusal = (bid: number, ask: number) =>
  new VenueOrderRejectedError(
    `Post only order would have immediately matched, bbo was ${bid}@${ask}. asset=10107`,
  );

test('what would execute at once rests at the best price of its own side, or goes now', async () => {
  let placing = place();
  await choose('rest');
  expect(await placing).toEqual({ text: t('qel:spotTrade.placedResting') });
  placing = place();
  await choose('now');
  await placing;
  placing = place();
  await choose('cancel');
  expect(await placing).toBeNull();
  expect(submit.mock.calls).toEqual([
    [{ pairIndex: 107, side: 'buy', price: '25', size: '2', tif: 'Alo' }],
    [{ pairIndex: 107, side: 'buy', price: '25.5', size: '2', tif: 'Ioc' }],
  ]);
});

test.each<[string, string, Partial<SpotTicketOrder>, string]>([
  ['now', 'a total', { total: '100' }, '4'],
  ['now', 'coins', {}, '20'],
  ['rest', 'a total', { total: '100' }, '3.99'],
  ['rest', 'coins', {}, '20'],
])('far below the market, "%s" sells no more than was entered as %s', async (...row) => {
  const [choice, , entered, size] = row;
  const placing = place({ side: 'sell', price: '5', size: '20', ...entered });
  await choose(choice);
  await placing;
  expect(submit.mock.lastCall![0].size).toBe(size);
});

test('so it does where only the venue has told of the market', async () => {
  book = { bid: 0, ask: 0 };
  submit.mockRejectedValueOnce(refusal(25, 25.01));
  const placing = place({ side: 'sell', price: '5', size: '20', total: '100' });
  await choose('now');
  await placing;
  expect(submit.mock.calls.map(([{ size }]) => size)).toEqual(['20', '4']);
});

test('after a lost answer the user is sent to their coins, not to positions', async () => {
  submit.mockRejectedValue(new OrderUnverifiedError());
  await expect(place({ price: '24' })).rejects.toMatchObject({ code: 'spotUnverified' });
});

test('so they are after a fill in part, whether the answer tells of it or a later look', async () => {
  submit.mockResolvedValue({ ...RESTING, status: 'filled', totalSz: '0.45', avgPx: '25.02' });
  const { text } = (await place({ type: 'Market' }))!;
  expect(text).toMatch(/Check Holdings/);
  const partial = { filledSz: '0.45', origSz: '2' };
  submit.mockRejectedValue(new VenueOrderRejectedError('canceled', 'canceled', partial));
  const failure = await place({ type: 'Market' }).catch((error: unknown) => error);
  expect(userMessage(failure, t)).toBe(text);
});

test('the book that the venue names leads to the same question, as often as it moves', async () => {
  book = { bid: 0, ask: 0 };
  submit.mockRejectedValueOnce(refusal(24.9, 24.91)).mockRejectedValueOnce(refusal(24.5, 24.51));
  const placing = place();
  await choose('rest');
  await expect.poll(async () => (await asked()).message).toContain('24.5');
  await choose('rest');
  await placing;
  expect(submit.mock.calls.map(([{ price }]) => price)).toEqual(['25.5', '24.9', '24.5']);
});

test('a book with an empty side leads to no question', async () => {
  book = { bid: 0, ask: 25.01 };
  expect(await place()).toEqual({ text: t('qel:spotTrade.placedResting') });
  expect(submit.mock.calls).toMatchObject([[{ price: '25.5', tif: 'Alo' }]]);
});

test('a very cheap coin is asked about, and signed, in plain digits', async () => {
  book = { bid: 1.1e-7, ask: 1.2e-7 };
  const market = { ...order().market, szDecimals: 0 };
  const placing = place({ market, price: '0.00000012', size: '900000000' });
  const { message, buttons } = await asked();
  expect(message).toContain('0.00000012');
  expect(buttons[1]!.label).toContain('0.00000011');
  await choose('now');
  await placing;
  expect(submit).toHaveBeenCalledWith(expect.objectContaining({ price: '0.00000012' }));
});

test('nothing goes out for somebody who has left meanwhile', async () => {
  const placing = place();
  const { id } = await asked();
  advanceIntentSession();
  answerDialog(id, 'now');
  expect(await placing).toBeNull();
  const leave = async () => advanceIntentSession();
  expect(await place({ price: '20' }, leave)).toBeNull();
  expect(submit).not.toHaveBeenCalled();
});

test('at a price to rest it may be worth too little', async () => {
  book = { bid: 20, ask: 25.01 };
  const placing = place({ size: '0.4' });
  await choose('rest');
  await expect(placing).rejects.toMatchObject({ code: 'spotTrade.belowMinimum' });
  expect(submit).not.toHaveBeenCalled();
});

test.each<[Partial<SpotOrderOutcome>, object]>([
  [{ totalSz: '2', avgPx: '25.02816' }, { text: 'Filled 2 HYPE at 25.028.' }],
  [{}, { text: 'Filled 2 HYPE at 25.5.' }],
  [{ totalSz: '0.45', avgPx: '25.028' }, { isPartial: true }],
])('of a fill of %j it is told what was filled', async (fill, receipt) => {
  submit.mockResolvedValue({ ...RESTING, ...fill, status: 'filled' });
  expect(await place({ type: 'Market' })).toMatchObject(receipt);
});
