import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { t } from '@/i18n/translator';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { createSettingsGate } from '../settings/settingsGate';
import { createWalletSettings } from '../settings/walletSettings';
import type { LimitIntent } from '../ticket/intent';
import type { TicketRoad } from './placeFromTicket';
import { quickPlace } from './quickPlace';

const intent: LimitIntent = {
  type: 'Limit',
  limitPx: 101,
  notionalUsdc: 100,
  costUsdc: 20,
  reduceOnly: false,
};
const place = vi.fn<TicketRoad['place']>();
beforeEach(() => void place.mockReset().mockResolvedValue({ status: 'resting', text: 'Resting' }));
afterEach(dismissAllDialogs);

function run({ isLive = false, ...road }: Partial<TicketRoad> & { isLive?: boolean } = {}) {
  const gate = createSettingsGate(createWalletSettings());
  const shown = { type: 'cross', value: 7 } as const;
  gate.show({ isLive, wallet: '0xAA', symbol: 'BTC', shown, isShownKnown: true });
  const bestPrices = () => ({ bid: 0, ask: 0 });
  return quickPlace('long', intent, { gate, setUp: null, place, bestPrices, t, ...road });
}

test('a receipt keeps what its user has to know of the stops, and of a rest that is gone', async () => {
  const told = { text: 'Partly filled', isPartial: true, warning: 'No stop.' } as const;
  place.mockResolvedValue({ status: 'filled', ...told });
  expect(await run()).toEqual({ kind: 'placed', ...told });
  expect(place.mock.calls[0]![0]).toMatchObject({ symbol: 'BTC', leverage: 7, intent });
});

test('a question that is cancelled places nothing and tells nothing', async () => {
  const result = run({ bestPrices: () => ({ bid: 100, ask: 100.5 }) });
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  answerDialog(dialogStore.getState().open[0]!.id, 'cancel');
  expect(await result).toEqual({ kind: 'none' });
  expect(place).not.toHaveBeenCalled();
});

test('a market whose setting nobody knows is refused', async () => {
  expect(await run({ isLive: true })).toEqual({ kind: 'refused', text: 'One moment…' });
  expect(place).not.toHaveBeenCalled();
});

test.each([
  ['Must deposit before performing actions', 'Deposit funds first.'],
  ['', "Couldn't set up trading — try again."],
])('an account that cannot be set up ("%s")', async (message, text) => {
  const setUp = () => Promise.reject(new Error(message));
  expect(await run({ setUp })).toEqual({ kind: 'refused', text });
  expect(place).not.toHaveBeenCalled();
});

test('an order that found the one before it is told apart: it must not be offered again', async () => {
  const text = 'Your earlier order was filled.';
  place.mockRejectedValue(Object.assign(new Error(text), { isEarlierFound: true }));
  expect(await run()).toEqual({ kind: 'refused', text, isFound: true });
});
