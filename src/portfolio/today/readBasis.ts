import { isVenueSpotCoin, USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { spotWireCoin } from '@/signing/markets/assetClass';
import type { UserAccount } from '@/venue/createUserAccount';
import type { TodayCase } from './createTodayJudge';
import { todayBasis, type TodayBasis } from './todayBasis';

/** With fewer rows than this the answer is complete. */
export const BASIS_FUNDING_MAX_ROWS = 500;

export type BasisReads = Pick<
  UserAccount,
  | 'fetchUserFillsSince'
  | 'fetchUserFunding'
  | 'walkLedgerUpdates'
  | 'peekSpotPair'
  | 'loadSpotUniverse'
>;

/** Reads what has happened since the sample, and judges it. Fails with any of the reads. */
export async function readBasis(
  { fetchUserFillsSince, fetchUserFunding, walkLedgerUpdates, ...spot }: BasisReads,
  { wallet, probe, history, snapshot, holdings }: TodayCase,
): Promise<TodayBasis> {
  const { sampleMs, dayStartMs, newestMs, perpCurve } = probe;
  const nothingSince = sampleMs >= dayStartMs;
  const [{ fills, complete }, funding, ledger] = nothingSince
    ? [{ fills: [], complete: true }, [], { rows: [], complete: true }]
    : await Promise.all([
        fetchUserFillsSince(wallet, sampleMs),
        fetchUserFunding(wallet, sampleMs),
        walkLedgerUpdates(wallet, sampleMs),
      ]);

  const tradedPairs = fills.flatMap(({ coin }) => pairIndexOf(coin) ?? []);
  if (tradedPairs.some((index) => !spot.peekSpotPair(index))) {
    // Without it these pairs are unknown, which the judgement tells.
    await spot.loadSpotUniverse().catch(() => {});
  }
  const coins = holdings.flatMap(({ token, pairIndex, markPx, total }) =>
    token === USDC_TOKEN_INDEX || pairIndex === null
      ? []
      : [{ coin: spotWireCoin(pairIndex), markPx, total }],
  );
  const markPxOf = new Map(coins.map(({ coin, markPx }) => [coin, markPx]));

  return todayBasis({
    sampleMs,
    dayStartMs,
    fills: fills.toReversed(),
    fillsComplete: complete,
    funding:
      funding.length < BASIS_FUNDING_MAX_ROWS
        ? funding.map(({ time, delta: { coin, usdc } }) => ({ time, coin, usdc }))
        : null,
    ledger: ledger.complete
      ? ledger.rows.map(({ time, delta: { token } }) => ({
          time,
          token: typeof token === 'string' ? token : null,
        }))
      : null,
    positionsNow: snapshot.positions,
    coinsNow: coins.filter(({ total }) => total > 0),
    spotPair(coin) {
      const index = pairIndexOf(coin);
      const pair = index === null ? undefined : spot.peekSpotPair(index);
      return pair
        ? {
            usdcQuoted: pair.quoteToken === USDC_TOKEN_INDEX,
            markPx: markPxOf.get(coin) ?? null,
          }
        : null;
    },
    ref: { ms: newestMs, positions: history.positionsAtRead ?? null, perpCurve },
  });
}

/** Null for a perpetual. */
function pairIndexOf(coin: string): number | null {
  if (!isVenueSpotCoin(coin)) return null;
  if (coin === spotWireCoin(0)) return 0;
  const index = /^@(\d+)$/.exec(coin)?.[1];
  return index === undefined ? null : Number(index);
}
