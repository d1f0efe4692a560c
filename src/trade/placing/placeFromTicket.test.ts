import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { createSettingsGate } from '../settings/settingsGate';
import type { LimitIntent } from '../ticket/intent';
import { placeFromTicket, type TicketRoad } from './placeFromTicket';
import { AloWouldCrossError } from './postOnly';

const RECEIPT = { status: 'resting', text: 'Resting' } as const;
const place = vi.fn<TicketRoad['place']>();
let book = { bid: 100, ask: 100.5 };

const limit = (limitPx: number, change: Partial<LimitIntent> = {}): LimitIntent => ({
  type: 'Limit',
  limitPx,
  notionalUsdc: 100,
  costUsdc: 20,
  reduceOnly: false,
  ...change,
});

function open() {
  const gate = createSettingsGate();
  const show = (symbol: string) =>
    gate.show({
      isLive: false,
      wallet: undefined,
      symbol,
      shown: { type: 'cross', value: 5 },
      isShownKnown: true,
    });
  show('BTC');
  const buy = (intent: LimitIntent, setUp: TicketRoad['setUp'] = null) =>
    placeFromTicket('long', intent, { gate, setUp, place, t, bestPrices: () => book });
  return { gate, show, buy };
}

const asked = () => expect.poll(() => dialogStore.getState().open).toHaveLength(1);

/** Taps a button of the question, once it is asked. */
async function choose(key: string) {
  await asked();
  answerDialog(dialogStore.getState().open[0]!.id, key);
}

const placed = () => place.mock.calls.map(([{ symbol, intent }]) => ({ symbol, ...intent }));

beforeEach(() => {
  book = { bid: 100, ask: 100.5 };
  place.mockReset().mockResolvedValue(RECEIPT);
});
afterEach(dismissAllDialogs);

test('a limit that would execute at once is asked about first', async () => {
  const { buy } = open();
  let placing = buy(limit(101));
  await choose('cancel');
  expect(await placing).toBeNull();
  placing = buy(limit(101));
  await asked();
  dismissAllDialogs();
  expect(await placing).toBeNull();
  expect(place).not.toHaveBeenCalled();

  placing = buy(limit(101));
  await choose('now');
  expect(await placing).toEqual(RECEIPT);
  expect(placed()).toMatchObject([{ limitPx: 101, ioc: true }]);
});

test.each([
  ['the bid of that moment', { bid: 100.7, ask: 101.2 }, 100.7],
  ['the typed limit, when the market has run away', { bid: 120, ask: 121 }, 101],
  ['the bid that was shown, when there is none', { bid: 0, ask: 0 }, 100],
])('"Rest at" rests at %s', async (_, then, limitPx) => {
  const placing = open().buy(limit(101));
  await asked();
  book = then;
  await choose('rest');
  await placing;
  expect(placed()).toMatchObject([{ limitPx, aloConsent: true }]);
});

test('the venue may be the first to notice that an order would cross', async () => {
  book = { bid: 0, ask: 0 };
  place.mockRejectedValueOnce(new AloWouldCrossError(100.2, 100.4));
  const placing = open().buy(limit(101));
  await choose('rest');
  await placing;
  expect(placed()).toMatchObject([{ limitPx: 101 }, { limitPx: 100.2, aloConsent: true }]);
});

test('an order goes to the market that was tapped, or nowhere', async () => {
  const { buy, show } = open();
  const changed = 'The market changed — review the order again.';
  await expect(buy(limit(99), async () => show('ETH'))).rejects.toThrow(changed);

  show('BTC');
  const placing = buy(limit(101));
  await asked();
  show('ETH');
  await Promise.all([expect(placing).rejects.toThrow(changed), choose('now')]);
  expect(place).not.toHaveBeenCalled();

  show('BTC');
  place.mockImplementation(async ({ symbol }, { preSubmit }) => {
    expect(symbol).toBe('BTC');
    show('ETH');
    preSubmit?.();
    return RECEIPT;
  });
  await expect(buy(limit(99))).rejects.toThrow(changed);
});

test('a question that outlives its user does nothing', async () => {
  const placing = open().buy(limit(101));
  await asked();
  advanceIntentSession();
  await choose('now');
  expect(await placing).toBeNull();
  expect(place).not.toHaveBeenCalled();
});
