import { expect, test, vi } from 'vitest';
import type { DexAccount } from '@/venue/account/clearinghouse';
import type { TwapHistoryRow, TwapState } from '@/venue/history/twap';
import { fetchTwapHistory } from '@/venue/userAccount';
import { noteVenueClockSample } from '../posting/venueClock';
import { withoutTwapMargin } from './twapMargin';

vi.mock('@/venue/userAccount', () => ({
  fetchTwapHistory: vi.fn(),
  fetchAssetLeverage: async () => ({ type: 'cross', value: 10 }),
}));

const lanes = [
  { dex: 'xyz', withdrawable: 200 },
  { dex: 'abc', withdrawable: 50 },
] as DexAccount[];

const running = (terms: Partial<TwapState> = {}, status: TwapHistoryRow['status'] = 'activated') =>
  ({
    status,
    state: {
      coin: 'xyz:TSLA',
      sz: 4,
      executedSz: 1,
      executedNtl: 300,
      reduceOnly: false,
      timestamp: Date.now() - 600_000,
      ...terms,
    },
  }) as TwapHistoryRow;

// Three coins are left, at 300 USDC each and a leverage of 10: 90, and the reserve.
const NEED = 90 * 1.02 + 0.5;

test.each<[string, TwapHistoryRow[], number]>([
  ['runs', [running()], 200 - NEED],
  ['runs beside another', [running(), running({ coin: 'xyz:GOLD' })], 200 - 2 * NEED],
  ['has had no slice yet, so nobody knows its price', [running({ executedSz: 0 })], -Infinity],
  ['has ended', [running({}, 'finished')], 200],
  ['may run, under a new word', [running({ minutes: 30 }, 'other')], 200 - NEED],
  ['had to end, under a new word', [running({ minutes: 5 }, 'other')], 200],
  ['only reduces', [running({ reduceOnly: true })], 200],
])('what may leave a dex whose TWAP %s', async (_, history, spare) => {
  vi.mocked(fetchTwapHistory).mockResolvedValue(history);
  const [xyz, abc] = await withoutTwapMargin('0xaa', lanes);
  expect(xyz!.withdrawable).toBeCloseTo(spare);
  expect(abc!.withdrawable).toBe(50);
});

test('a phone that is ahead of the venue ends no TWAP', async () => {
  const venueNow = Date.now() - 1_200_000;
  noteVenueClockSample(venueNow);
  const started = { timestamp: venueNow - 60_000, minutes: 10 };
  vi.mocked(fetchTwapHistory).mockResolvedValue([running(started, 'other')]);
  const [xyz] = await withoutTwapMargin('0xaa', lanes);
  noteVenueClockSample(Date.now());
  expect(xyz!.withdrawable).toBeCloseTo(200 - NEED);
});

test('nobody is asked about dexes without money', async () => {
  vi.mocked(fetchTwapHistory).mockClear();
  await withoutTwapMargin('0xaa', [{ ...lanes[0]!, withdrawable: 0 }]);
  expect(fetchTwapHistory).not.toHaveBeenCalled();
});
