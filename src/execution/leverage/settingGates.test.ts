import { beforeEach, expect, test, vi } from 'vitest';
import { publishVenueRestingEntrySnapshot } from '@/core/overlay/restingEntries';
import { noteOwnRestingEntryAck } from '@/core/overlay/restingEntryAcks';
import { errors as turkish } from '@/i18n/tr/qel/errors';
import { i18n, t } from '@/i18n/translator';
import { userMessage } from '@/i18n/userMessage';
import { clock } from '@/platform/clock';
import { clearAllPendingIntents, setPendingIntent } from '../intents/pendingIntents';
import { fakeDevice } from '../testing/fakeDevice';
import { ANN, orderIntent, orderParams } from '../testing/fakeOrder';
import {
  assertNoUnresolvedOpeningIntentFor,
  assertNoVenueRestingEntryOrdersFor,
} from './settingGates';

const fetchFrontendOpenOrders = vi.hoisted(() => vi.fn());
vi.mock('@/venue/userAccount', () => ({ fetchFrontendOpenOrders }));

const now = vi.spyOn(clock, 'now');
let time = 1_790_000_000_000;
const owner = { wallet: ANN, generation: 0, isSignedIn: () => true };

beforeEach(() => {
  fakeDevice();
  clearAllPendingIntents();
  // Each test a day later: acknowledged orders are remembered for the app's whole run.
  now.mockReturnValue((time += 86_400_000));
  fetchFrontendOpenOrders.mockReset().mockResolvedValue([]);
});

const UNVERIFIED = 'still being verified with the venue';
const RESTING = 'A resting order on this market could fill';

test.each<[string, object, string, string | null]>([
  ['an opening order of the market', {}, 'BTC', UNVERIFIED],
  ['one of another market', {}, 'ETH', null],
  ['a reducing order', { reduceOnly: true }, 'BTC', null],
  ['one that names no market', { symbol: '' }, 'ETH', UNVERIFIED],
])('%s is open (%o): %s may change unless "%s"', async (_, terms, symbol, refusal) => {
  setPendingIntent({ ...orderIntent(), params: orderParams(terms) });
  const checked = assertNoUnresolvedOpeningIntentFor(owner, symbol);
  if (refusal) await expect(checked).rejects.toThrow(refusal);
  else await checked;
});

const publish = (user: string, at: number, coins: string[] = [], lanes = ['']) =>
  publishVenueRestingEntrySnapshot(user, lanes, coins, [], false, at);

test('a fresh list without an order of the market is enough', async () => {
  publish(ANN, time - 20_000, ['ETH']);
  await assertNoVenueRestingEntryOrdersFor(ANN, 'BTC');
  expect(fetchFrontendOpenOrders).not.toHaveBeenCalled();
});

test('an order that was cancelled since the list was read is no longer in the way', async () => {
  publish(ANN, time, ['ETH']);
  fetchFrontendOpenOrders.mockResolvedValueOnce([{ coin: 'ETH', reduceOnly: false }]);
  await expect(assertNoVenueRestingEntryOrdersFor(ANN, 'ETH')).rejects.toThrow(RESTING);
  await assertNoVenueRestingEntryOrdersFor(ANN, 'ETH');
});

test.each<[string, () => void, string]>([
  ['old', () => publish(ANN, time - 20_001), 'BTC'],
  ["somebody else's", () => publish('0xbb', time), 'BTC'],
  ['of other lanes', () => publish(ANN, time), 'xyz:TSLA'],
])('a list that is %s is read anew', async (_, publishOther, symbol) => {
  publishOther();
  fetchFrontendOpenOrders.mockResolvedValueOnce([{ coin: symbol, reduceOnly: false }]);
  await expect(assertNoVenueRestingEntryOrdersFor(ANN, symbol)).rejects.toThrow(RESTING);
  fetchFrontendOpenOrders.mockRejectedValueOnce(new Error('429'));
  await expect(assertNoVenueRestingEntryOrdersFor(ANN, symbol)).rejects.toThrow(
    "Couldn't verify this market's resting orders",
  );
});

test('an order that came to rest after the list was read counts too', async () => {
  publish(ANN, time);
  noteOwnRestingEntryAck(ANN, 'BTC');
  fetchFrontendOpenOrders.mockResolvedValueOnce([{ coin: 'BTC', reduceOnly: false }]);
  await expect(assertNoVenueRestingEntryOrdersFor(ANN, 'BTC')).rejects.toThrow(RESTING);
  publish(ANN, time + 1);
  await assertNoVenueRestingEntryOrdersFor(ANN, 'BTC');
});

test('each refusal is said in the language of the user', async () => {
  i18n.addResourceBundle('tr', 'qel', { errors: turkish });
  await i18n.changeLanguage('tr');
  const told = (check: Promise<void>) =>
    check.then(
      () => null,
      (error: unknown) => userMessage(error, t),
    );
  setPendingIntent({ ...orderIntent(), params: orderParams({}) });
  fetchFrontendOpenOrders
    .mockRejectedValueOnce(new Error('429'))
    .mockResolvedValueOnce([{ coin: 'SOL', reduceOnly: false }]);
  expect([
    await told(assertNoUnresolvedOpeningIntentFor(owner, 'BTC')),
    await told(assertNoVenueRestingEntryOrdersFor(ANN, 'SOL')),
    await told(assertNoVenueRestingEntryOrdersFor(ANN, 'SOL')),
  ]).toEqual([
    turkish.settingWaitsForOrder,
    turkish.restingOrdersUnread,
    turkish.restingOrderInTheWay,
  ]);
  await i18n.changeLanguage('en');
});
