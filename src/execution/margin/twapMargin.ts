import { MINUTE_MS } from '@/lib/durations';
import { dexOf } from '@/lib/venueCoin';
import type { DexAccount } from '@/venue/account/clearinghouse';
import type { InfoReadOptions } from '@/venue/connection/infoReads';
import type { TwapHistoryRow, TwapState } from '@/venue/history/twap';
import { fetchAssetLeverage, fetchTwapHistory } from '@/venue/userAccount';
import { venueNowMs } from '../posting/venueClock';
import { floorCents, twapMarginNeed } from './marginPlan';

/**
 * The TWAPs that run on these dexes. Between two slices nothing of them rests, so the venue holds no
 * margin for them, and without any the next slice ends them.
 */
export async function fetchRunningTwaps(
  wallet: string,
  dexes: readonly string[],
  options?: InfoReadOptions,
): Promise<TwapState[]> {
  const history = await fetchTwapHistory(wallet, options);
  return history
    .filter((row) => mayRun(row) && dexes.includes(dexOf(row.state.coin) ?? ''))
    .map(({ state }) => state);
}

/** Under a word that nobody knows it may run on until its time is up. */
const mayRun = ({ state, status }: TwapHistoryRow): boolean =>
  status === 'activated' ||
  (status === 'other' && venueNowMs() < state.timestamp + state.minutes * MINUTE_MS);

/** What the TWAPs on these dexes still take of the free margin. */
export async function fetchTwapNeeds(
  wallet: string,
  dexes: readonly string[],
  options?: InfoReadOptions,
): Promise<{ dex: string; usdc: number }[]> {
  const twaps = await fetchRunningTwaps(wallet, dexes, options);
  return Promise.all(
    twaps
      .filter(({ reduceOnly }) => !reduceOnly)
      .map(async (twap) => {
        const { value } = await fetchAssetLeverage(wallet, twap.coin, options);
        return { dex: dexOf(twap.coin) ?? '', usdc: twapMarginNeed(twap, value) };
      }),
  );
}

/** The lanes without the free margin that their TWAPs still need. */
export async function withoutTwapMargin(
  wallet: string,
  lanes: readonly DexAccount[],
  options?: InfoReadOptions,
): Promise<readonly DexAccount[]> {
  const dexes = lanes.filter((lane) => floorCents(lane.withdrawable) > 0).map(({ dex }) => dex);
  if (dexes.length === 0) return lanes;
  const needs = await fetchTwapNeeds(wallet, dexes, options);
  return lanes.map((lane) => {
    const own = needs.filter(({ dex }) => dex === lane.dex);
    return own.reduce(
      (left, { usdc }) => ({ ...left, withdrawable: left.withdrawable - usdc }),
      lane,
    );
  });
}
