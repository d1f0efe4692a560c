import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import {
  IntentSurfaceBusyError,
  VenueOrderRejectedError,
  VenueTimeoutError,
} from '@/execution/posting/venueErrors';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import type { TriggerOrderRow } from '@/venue/orders/openOrderRows';
import type { VenueOpenOrder } from '@/venue/orders/orderReads';
import type { BestPrices } from '../placing/crossChoice';
import { createSettingsGate } from '../settings/settingsGate';
import { createWalletSettings } from '../settings/walletSettings';
import { editOrder, type EditRoad, type OrderEdit } from './editOrder';

const venue = vi.hoisted(() => ({ read: vi.fn() }));
vi.mock('@/venue/userAccount', () => ({
  readAssetLeverageNow: venue.read,
  noteConfirmedAssetLeverage: vi.fn(),
}));
vi.spyOn(keyValueStore, 'keys').mockResolvedValue([]);
vi.spyOn(keyValueStore, 'remove').mockResolvedValue();

const stop = (orderType: string, triggerPx: string) =>
  ({ orderType, triggerPx, reduceOnly: true, execution: 'market' }) as TriggerOrderRow;
const RESTING: VenueOpenOrder = {
  oid: 7,
  cloid: null,
  isBuy: true,
  limitPx: '100',
  sz: '4',
  origSz: '4',
  reduceOnly: false,
  tif: 'Alo',
  isTrigger: false,
  stops: [stop('Take Profit Market', '120'), stop('Stop Market', '80')],
};

const read = vi.fn<EditRoad['read']>();
const cancel = vi.fn<EditRoad['cancel']>();
const readLeft = vi.fn<EditRoad['readLeft']>();
const submit = vi.fn<EditRoad['submit']>();
const noteReplaced = vi.fn<EditRoad['noteReplaced']>();
const assertFree = vi.fn<EditRoad['assertFree']>();
const assertMargin = vi.fn<EditRoad['assertMargin']>();
beforeEach(() => {
  cancel.mockReset().mockResolvedValue({ status: 'cancelled', venueOrderId: 7 });
  readLeft.mockReset().mockResolvedValue('4');
  submit.mockReset().mockResolvedValue({ status: 'resting', venueOrderId: 8 });
  noteReplaced.mockReset().mockResolvedValue();
  assertFree.mockReset().mockResolvedValue();
  assertMargin.mockReset().mockResolvedValue();
  venue.read.mockReset().mockResolvedValue({ type: 'cross', value: 3 });
});
afterEach(dismissAllDialogs);

const NO_BOOK = { bid: 0, ask: 0 };

interface Scene {
  edit?: Partial<OrderEdit>;
  now?: VenueOpenOrder | null;
  shown?: string;
  book?: BestPrices;
}

async function open({ edit, now = RESTING, shown = 'ETH', book = NO_BOOK }: Scene = {}) {
  read.mockResolvedValue(now);
  const settings = createWalletSettings();
  settings.signIn('0xAA');
  await expect.poll(() => settings.store.getState().loadedFor).toBe('0xaa');
  const gate = createSettingsGate(settings);
  const setting = { type: 'cross', value: 20 } as const;
  gate.show({ isLive: true, wallet: '0xAA', symbol: shown, shown: setting, isShownKnown: true });
  const run = () =>
    editOrder(
      { symbol: 'ETH', szDecimals: 2, seen: RESTING, price: 99, size: 3, ...edit },
      {
        gate,
        setUp: null,
        assertFree,
        assertMargin,
        read,
        cancel,
        readLeft,
        onCancelled: () => {},
        noteReplaced,
        submit,
        openSize: async () => null,
        bestPrices: () => book,
        now: Date.now,
        wait: async () => {},
        t,
      },
    );
  return { settings, run };
}

async function choose(key: string) {
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  answerDialog(dialogStore.getState().open[0]!.id, key);
}

const PLACE_AGAIN = /original order was cancelled but[^]*Place it again/;

test('the new order has the stops of the old one, and the leverage of its own market', async () => {
  const { run } = await open({ shown: 'BTC' });
  expect(await run()).toMatchObject({ kind: 'updated' });
  expect(submit.mock.calls).toMatchObject([
    [{ price: '99', size: '3', tif: 'Alo', leverage: '3', collateral: '99.00' }],
  ]);
  expect(submit.mock.calls[0]![0].tpsl).toMatchObject({
    tp: { triggerPx: '120' },
    sl: { triggerPx: '80' },
  });
});

test.each<[string, Scene, RegExp]>([
  ['it is gone', { now: null }, /no longer open/],
  ['it has just filled', { now: null, book: { bid: 98, ask: 98.5 } }, /no longer open/],
  ['a part has filled', { now: { ...RESTING, sz: '3' } }, /Updating your orders/],
  ['too small a size', { edit: { size: 0.001 } }, /valid number/],
  ['too small a value', { edit: { size: 0.05 } }, /10/],
  ['a price off the tick', { edit: { price: 99.00001 } }, /tick/],
  [
    'a price too far away',
    { now: { ...RESTING, stops: [] }, edit: { price: 9 }, book: { bid: 98, ask: 100 } },
    /closer to the mark/,
  ],
  ['a price beyond its take profit', { edit: { price: 130 } }, /above the entry/],
  [
    'a stop that cannot be carried over',
    { now: { ...RESTING, stops: [...RESTING.stops, stop('Stop Market', '70')] } },
    /can't be given to a new one/,
  ],
])('nothing is cancelled: %s', async (_, scene, text) => {
  const { run } = await open(scene);
  expect(await run()).toMatchObject({ kind: 'refused', text: expect.stringMatching(text) });
  expect(cancel).not.toHaveBeenCalled();
});

test('what the device cannot write down before it goes stays', async () => {
  noteReplaced.mockRejectedValue(new Error('disk full'));
  const { run } = await open();
  expect(await run()).toMatchObject({ kind: 'refused' });
  expect(cancel).not.toHaveBeenCalled();
});

test('nothing is cancelled while an earlier order is in doubt', async () => {
  assertFree.mockRejectedValue(new Error('Your earlier order is open.'));
  const { run } = await open();
  expect(await run()).toMatchObject({ kind: 'refused', text: 'Your earlier order is open.' });
  expect(cancel).not.toHaveBeenCalled();
});

test('a leverage that cannot be read ends the change: nobody is told to wait', async () => {
  const { run } = await open({ shown: 'BTC' });
  venue.read.mockRejectedValue(new Error('late'));
  const text = expect.stringContaining('Nothing was sent');
  expect(await run()).toMatchObject({ kind: 'refused', text });
  expect(cancel).not.toHaveBeenCalled();
});

test('an order that the free margin does not reach costs no old one', async () => {
  assertMargin.mockRejectedValue(new Error('Insufficient margin to place this order.'));
  const { run } = await open({ edit: { size: 4000 } });
  expect(await run()).toMatchObject({ kind: 'refused', text: expect.stringMatching(/add funds/) });
  expect(assertMargin.mock.calls).toMatchObject([[{ size: '4000', price: '99' }]]);
  expect(cancel).not.toHaveBeenCalled();
});

test.each([
  ['buy', 110, { price: '100', collateral: '16.50' }],
  ['sale', 50, { price: '98', collateral: '14.70' }],
])('a %s that executes at once needs margin for the price of the market', async (...row) => {
  const [kind, price, cost] = row;
  const seen = { ...RESTING, isBuy: kind === 'buy', stops: [] };
  const { run } = await open({ now: seen, edit: { seen, price }, book: { bid: 98, ask: 100 } });
  const running = run();
  await choose('now');
  expect(await running).toMatchObject({ kind: 'updated' });
  expect(assertMargin.mock.calls).toMatchObject([[{ size: '3', ...cost }]]);
  expect(submit.mock.calls).toMatchObject([[{ price: String(price), tif: 'Ioc' }]]);
});

test('a market that comes to the price while margin is brought is asked about before the cancel', async () => {
  const book = { bid: 98, ask: 100 };
  assertMargin.mockImplementationOnce(async () => void (book.ask = 98.5));
  const { run } = await open({ book });
  const running = run();
  await choose('cancel');
  expect(await running).toEqual({ kind: 'none' });
  expect(cancel).not.toHaveBeenCalled();
});

test('beside a bid that nobody means, an order may still follow the offers', async () => {
  const { run } = await open({ book: { bid: 1, ask: 100 } });
  expect(await run()).toMatchObject({ kind: 'updated' });
});

test.each<[string, unknown, RegExp]>([
  ['is refused', new VenueOrderRejectedError('No.'), PLACE_AGAIN],
  ['is lost', new VenueTimeoutError(), /^This may have gone through(?![^]*Place it again)/],
  [
    'is filled in part',
    new VenueOrderRejectedError('No.', '', { filledSz: '1', origSz: '3' }),
    /^(?![^]*Place it again)/,
  ],
])('a new order that %s', async (_, failure, text) => {
  submit.mockRejectedValue(failure);
  const { run } = await open();
  expect(await run()).toEqual({ kind: 'ended', text: expect.stringMatching(text) });
});

test('a leverage that changes between cancel and order stops the order', async () => {
  const { run, settings } = await open();
  cancel.mockImplementation(async () => {
    await settings.change('0xAA', 'ETH', { type: 'cross', value: 5 }, async () => {});
    return { status: 'cancelled', venueOrderId: 7 };
  });
  expect(await run()).toMatchObject({ text: expect.stringMatching(PLACE_AGAIN) });
  expect(submit).not.toHaveBeenCalled();
});

test('what fills between the last look and the cancel is not bought again', async () => {
  readLeft.mockResolvedValue('3.3');
  const { run } = await open();
  expect(await run()).toMatchObject({
    kind: 'updated',
    rest: '2.3',
    warning: expect.stringMatching(/^0.7 ETH of the cancelled/),
  });
  expect(submit.mock.calls).toMatchObject([[{ size: '2.3', price: '99', collateral: '11.38' }]]);
});

test.each([
  ['all of it has filled', '0.0', /^4 ETH filled before/],
  ['the rest is worth too little', '1.1', /^2.9 ETH filled before/],
  ['nobody can tell how much has filled', null, /didn't say how much/],
])('nothing new is placed when %s', async (_, left, text) => {
  if (left === null) readLeft.mockRejectedValue(new Error('offline'));
  else readLeft.mockResolvedValue(left);
  const { run } = await open();
  expect(await run()).toEqual({ kind: 'ended', text: expect.stringMatching(text) });
  expect(submit).not.toHaveBeenCalled();
});

test('a cancel whose answer is lost counts when the order is gone', async () => {
  cancel.mockImplementation(async () => {
    read.mockResolvedValue(null);
    throw new VenueTimeoutError();
  });
  const { run } = await open();
  expect(await run()).toMatchObject({ kind: 'updated' });
  expect(submit).toHaveBeenCalledTimes(1);
});

test('offline nobody knows whether the old order goes', async () => {
  cancel.mockImplementation(async () => {
    read.mockRejectedValue(new Error('offline'));
    throw new VenueTimeoutError();
  });
  const { run } = await open();
  expect(await run()).toMatchObject({ kind: 'refused', mayGo: true });
  expect(submit).not.toHaveBeenCalled();
});

test('the next user gets neither the order nor a word of it', async () => {
  cancel.mockImplementation(async () => {
    advanceIntentSession();
    return { status: 'cancelled', venueOrderId: 7 };
  });
  const { run } = await open();
  expect(await run()).toEqual({ kind: 'none' });
  expect(submit).not.toHaveBeenCalled();
});

test('an order that the venue would execute at once is asked about, and may be given up', async () => {
  const crossing = 'Post only order would have immediately matched, bbo was 98@98.5. asset=1';
  submit.mockRejectedValueOnce(new VenueOrderRejectedError(crossing));
  const { run } = await open();
  let editing = run();
  await choose('rest');
  expect(await editing).toMatchObject({ kind: 'updated' });
  const [first, second] = submit.mock.calls.map(([params]) => params);
  expect([first!.price, second!.price]).toEqual(['99', '98']);
  expect(second!.clientOrderId).not.toBe(first!.clientOrderId);
  expect(cancel).toHaveBeenCalledTimes(1);

  submit.mockRejectedValueOnce(new VenueOrderRejectedError(crossing));
  editing = run();
  await choose('cancel');
  expect(await editing).toMatchObject({ text: expect.stringMatching(PLACE_AGAIN) });
});

test.each([false, true])(
  'what the book shows to execute at once costs nothing (%s)',
  async (reduceOnly) => {
    const seen = { ...RESTING, stops: [], reduceOnly };
    const { run } = await open({ edit: { seen }, now: seen, book: { bid: 98, ask: 98.5 } });
    let editing = run();
    await choose('cancel');
    expect(await editing).toEqual({ kind: 'none' });
    expect(cancel).not.toHaveBeenCalled();
    editing = run();
    await choose('rest');
    expect(await editing).toMatchObject({ kind: 'updated' });
    expect(submit.mock.calls).toMatchObject([[{ price: '98', reduceOnly }]]);
  },
);

test('while another order is on its way, the new one waits: the old one is gone', async () => {
  submit.mockRejectedValueOnce(new IntentSurfaceBusyError('order'));
  const { run } = await open();
  expect(await run()).toMatchObject({ kind: 'updated' });
  expect(submit).toHaveBeenCalledTimes(2);

  submit.mockRejectedValue(new IntentSurfaceBusyError('order'));
  expect(await run()).toMatchObject({ text: expect.stringMatching(PLACE_AGAIN) });
});

test('an order gets no more coins than were typed', async () => {
  const { run } = await open({ edit: { size: 2.999 } });
  await run();
  expect(submit.mock.calls).toMatchObject([[{ size: '2.99' }]]);
});

test('what had filled of the old order has no stops any more', async () => {
  const seen = { ...RESTING, origSz: '6' };
  const { run } = await open({ edit: { seen }, now: seen });
  expect(await run()).toMatchObject({ warning: expect.stringMatching(/^2 ETH of the cancelled/) });
});
