import { beforeEach, describe, expect, test, vi } from 'vitest';
import { FetchDeadlineError } from '@/core/timers/deadlines';
import type { SignedOrderOutcome } from '@/execution/order/submitSignedOrder';
import { TPSL_UNCONFIRMED_WARNING } from '@/execution/outcome/orderResult';
import { VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import { t } from '@/i18n/translator';
import { UserError } from '@/i18n/userError';
import type { OneTapIntent } from '../ticket/intent';
import { oneTapPlacement, type OneTapRoad } from './oneTapPlacement';

const NOW = 1_000_000;
const terms = { limitPx: 0, notionalUsdc: 100, costUsdc: 20, reduceOnly: false };
const market: OneTapIntent = { ...terms, type: 'Market' };
const limit = { ...terms, type: 'Limit', limitPx: 2000 } as const;
const stop: OneTapIntent = {
  ...terms,
  type: 'Conditional',
  trigger: { triggerPx: '3100', exec: 'market', markPx: 2000, markAt: NOW },
};

const filled: SignedOrderOutcome = { status: 'filled', venueOrderId: 1 };
const resting: SignedOrderOutcome = { status: 'resting', venueOrderId: 1 };

const submit = vi.fn<OneTapRoad['submit']>();
const quote = vi.fn<OneTapRoad['quote']>();
const openSize = vi.fn<OneTapRoad['openSize']>();
const submitPaper = vi.fn<OneTapRoad['submitPaper']>();
beforeEach(() => {
  submit.mockReset().mockResolvedValue(filled);
  quote.mockReset().mockResolvedValue({ entryPrice: '1999', size: '0.05' });
  submitPaper.mockReset().mockResolvedValue({ filledSize: '0.0500', avgFillPrice: '2001.5' });
});

const preSubmit = vi.fn<() => void>();
beforeEach(() => void preSubmit.mockReset());

const defaults = { isLive: true, mid: 2000, side: 'long' as const, szDecimals: 3 as number | null };

function place(intent: OneTapIntent, changes: Partial<typeof defaults> = {}) {
  const { isLive, mid, side, szDecimals } = { ...defaults, ...changes };
  const road: OneTapRoad = {
    isLive,
    now: () => NOW,
    midOf: () => mid,
    szDecimalsOf: () => szDecimals ?? undefined,
    quote,
    submit,
    openSize,
    submitPaper,
  };
  const request = { symbol: 'xyz:ETH', side, leverage: 5, intent };
  return oneTapPlacement(request, road, { t, preSubmit })();
}

test('an order is priced at the live price, and at the backend’s without one', async () => {
  await place(market);
  expect(quote).not.toHaveBeenCalled();
  expect(submit.mock.lastCall?.[0]).toMatchObject({ reviewedEntryPrice: '2000', size: '0.05' });
  await place(market, { mid: 0 });
  expect(quote).toHaveBeenCalledWith({
    symbol: 'xyz:ETH',
    side: 'long',
    collateral: '20.00',
    leverage: '5',
  });
  expect(submit.mock.lastCall?.[0]).toMatchObject({ reviewedEntryPrice: '1999' });
});

test('the backend names a price, and never how much is ordered', async () => {
  quote.mockResolvedValue({ entryPrice: '1999', size: '7' });
  await place(market, { mid: 0 });
  expect(submit.mock.lastCall?.[0]).toMatchObject({ size: '0.05' });
});

test.each(['', '0', '-1999', 'none'])('a quote of "%s" places nothing', async (entryPrice) => {
  quote.mockResolvedValue({ entryPrice, size: '0.05' });
  for (const intent of [market, limit, stop]) {
    await expect(place(intent, { mid: 0 })).rejects.toMatchObject({ code: 'noReferencePrice' });
  }
  expect(submit).not.toHaveBeenCalled();
});

test('no size is guessed while the market is not known', async () => {
  // The list may come before the order is signed: then a guess of two decimals would go out.
  await expect(place({ ...market, sizeCoin: 0.0123 }, { szDecimals: null })).rejects.toThrow(
    "This market isn't ready yet.",
  );
  expect(submit).not.toHaveBeenCalled();
});

describe('the receipt', () => {
  const fired = (outcome: Partial<SignedOrderOutcome>): SignedOrderOutcome => ({
    status: 'fired',
    venueOrderId: 1,
    ...outcome,
  });
  test.each<[string, OneTapIntent, SignedOrderOutcome, string]>([
    [
      'Filled Buy 0.05 ETH @ 2003.1',
      market,
      { ...filled, totalSz: '0.05', avgPx: '2003.09871' },
      'filled',
    ],
    ['Filled Buy 0.05 ETH @ 2000', market, filled, 'filled'],
    ['Resting Buy 0.05 ETH @ 2000', limit, resting, 'resting'],
    [
      'Conditional armed: Buy 0.032 ETH · trigger 3100 (Mark) · Market',
      stop,
      { ...resting, armed: true },
      'armed',
    ],
    [
      'Conditional fired: Buy 0.032 ETH — child order filled 0.032 ETH',
      stop,
      fired({ firedChild: 'filled', totalSz: '0.032' }),
      'fired',
    ],
    [
      'Conditional fired: Buy 0.032 ETH — child order not visible yet — check Open Orders and Positions',
      stop,
      fired({ firedChild: 'unknown' }),
      'fired',
    ],
  ])('%s', async (text, intent, outcome, status) => {
    submit.mockResolvedValue(outcome);
    expect(await place(intent)).toEqual({ status, text });
  });

  test('does not take a part for the whole', async () => {
    submit.mockResolvedValue({ ...filled, totalSz: '0.04', avgPx: '2003' });
    expect(await place(market)).toMatchObject({
      text: 'Partly filled: 0.04 of 0.05. The rest did not fill. Check your position.',
      isPartial: true,
    });
  });

  test.each([
    ['Filled Buy 0.04 ETH @ 2003', 0],
    ['Partly filled: 0.04 of 0.05. The rest did not fill. Check your position.', 0.01],
    ['Partly filled: 0.04 of 0.05. The rest did not fill. Check your position.', null],
  ])('of an order to close more than there was: %s', async (text, left) => {
    submit.mockResolvedValue({ ...filled, totalSz: '0.04', avgPx: '2003' });
    openSize.mockResolvedValue(left);
    expect(await place({ ...market, reduceOnly: true })).toMatchObject({ text });
    expect(openSize).toHaveBeenLastCalledWith({ symbol: 'xyz:ETH', side: 'short' });
  });

  test('passes a warning on, and the stops that it is about', async () => {
    const told = { warning: TPSL_UNCONFIRMED_WARNING, stopsInDoubt: [] };
    submit.mockResolvedValue({ ...filled, ...told });
    expect(await place(market)).toMatchObject(told);
  });
});

test.each<[string, OneTapIntent, boolean?]>([
  ['enterAmount', { ...market, notionalUsdc: 0 }],
  ['orderForm.condLimitEmpty', { ...limit, limitPx: 0 }],
  ['tpslOnReduceOnly', { ...market, reduceOnly: true, tpPx: 3000 }],
  ['markStale', { ...stop, trigger: { ...stop.trigger, markAt: 0 } }, false],
  ['limitNeedsLive', limit, false],
  ['conditionalNeedsLive', stop, false],
  ['tpslNeedsLive', { ...market, slPx: 1 }, false],
])('refused before anything is asked: %s', (code, intent, isLive = true) => {
  expect(() => place(intent, { isLive, mid: 0 })).toThrow(expect.objectContaining({ code }));
  expect(quote).not.toHaveBeenCalled();
});

test.each<[string, OneTapIntent]>([
  ['tpAboveEntryLong', { ...market, tpPx: 1999 }],
  ['slBelowEntryLong', { ...limit, slPx: 2000 }],
  ['slBelowEntryLong', { ...limit, limitPx: 2100, ioc: true, slPx: 2050 }],
  ['tpAboveEntryLong', { ...stop, tpPx: 3000 }],
])('protection has to lie around the price at which it opens: %s', async (code, intent) => {
  await expect(place(intent)).rejects.toMatchObject({ code });
  expect(submit).not.toHaveBeenCalled();
});

test.each([
  ['without a network', new TypeError('Failed to fetch')],
  ['on a phone without a network', new Error('fetch failed: Unable to resolve host')],
  ['without an answer', new FetchDeadlineError('POST /v1/orders/quote', 15_000)],
])('%s it says that nothing was sent', async (_, failure) => {
  quote.mockRejectedValue(failure);
  submit.mockRejectedValue(failure);
  for (const mid of [0, 2000]) {
    await expect(place(limit, { mid })).rejects.toMatchObject({
      code: 'terminal.venueUnreachableNothingSent',
    });
  }
});

test('the caller has the last word before each submission', async () => {
  preSubmit.mockImplementation(() => {
    throw new Error('another market');
  });
  await expect(place(market)).rejects.toThrow('another market');
  expect(submit).not.toHaveBeenCalled();
});

describe('a post-only order that would cross the book', () => {
  const words = 'Post only order would have immediately matched, bbo was 1999.5@1999.6. asset=1';
  const crossing = new VenueOrderRejectedError(words);

  test('is put to the user', async () => {
    submit.mockRejectedValue(crossing);
    await expect(place(limit)).rejects.toMatchObject({
      name: 'AloWouldCross',
      bid: 1999.5,
      ask: 1999.6,
    });
    expect(submit).toHaveBeenCalledTimes(1);
  });

  test('with consent it is sent once more, as a new order at the price of the book', async () => {
    submit.mockRejectedValueOnce(crossing).mockResolvedValue(resting);
    await place({ ...limit, aloConsent: true });
    const [first, second] = submit.mock.calls.map(([params]) => params);
    expect(second).toMatchObject({ price: '1999.5', tif: 'Alo' });
    expect(second?.clientOrderId).not.toBe(first?.clientOrderId);
    expect(preSubmit).toHaveBeenCalledTimes(2);
  });

  test('a second refusal is the venue’s own', async () => {
    submit.mockRejectedValue(crossing);
    await expect(place({ ...limit, aloConsent: true })).rejects.toBe(crossing);
    expect(submit).toHaveBeenCalledTimes(2);
  });

  test.each<[string, OneTapIntent, Error]>([
    ['an order that was to execute', { ...limit, ioc: true }, crossing],
    ['a market order', market, crossing],
    [
      'the fate of an earlier order',
      { ...limit, aloConsent: true },
      new UserError('priorOrderNotExecuted', `Your earlier order was not executed (${words})`),
    ],
    ['an order that may be live', { ...limit, aloConsent: true }, new Error('no answer')],
  ])('no other failure sends anything again: %s', async (_, intent, failure) => {
    submit.mockRejectedValue(failure);
    await expect(place(intent)).rejects.toBe(failure);
    expect(submit).toHaveBeenCalledTimes(1);
  });
});

test('on paper a market order goes to the backend', async () => {
  const text = 'Filled Buy 0.05 ETH @ 2001.5 (paper)';
  expect(await place(market, { isLive: false })).toEqual({ status: 'paper', text });
  expect(submit).not.toHaveBeenCalled();
});
