import { LIVE_ACCOUNT_READ } from '@/venue/account/liveRead';
import { fetchDexAccount, fetchDexOpenOrderCount, peekDexAccounts } from '@/venue/userAccount';
import { tradedDexes } from '../markets/knownDexes';
import type { MarginSession } from '../session/agentSession';
import { postDexTransfer, signDexTransfer } from './dexTransfer';
import { isMarginQuiet } from './isMarginQuiet';
import { laneRoutingAllowed } from './laneReads';
import { withMarginLock } from './marginLock';
import { planSweep, type MarginMove, type SweepInput } from './marginPlan';
import { fetchRunningTwaps } from './twapMargin';

/** What the screens have read does for the first look; before money moves each dex is read anew. */
const FIRST_LOOK_AGE_MS = 45_000;

/**
 * Takes home the margin that lies idle on builder dexes; answers the number of transfers. No order
 * waits for its reads and signatures: the margin lock is held only to look again and to send.
 */
export async function runMarginSweep(
  session: MarginSession,
  dexes: readonly string[],
): Promise<number> {
  const { wallet } = session.owner;
  if (dexes.length === 0 || !(await isMarginQuiet(wallet))) return 0;
  if (!(await laneRoutingAllowed(wallet))) return 0;
  let swept = 0;
  for (const move of await idleMargin(wallet, dexes, FIRST_LOOK_AGE_MS)) {
    const transfer = await signDexTransfer(session, move);
    await withMarginLock(session.owner, async () => {
      // In this order: by now the next order may be waiting for its turn.
      if (!(await isStillIdle(wallet, move)) || !(await isMarginQuiet(wallet))) return;
      await postDexTransfer(session.owner, transfer);
      swept += 1;
    });
  }
  return swept;
}

/**
 * The same also for dexes that have left the list since the user traded there: no screen shows what lies
 * on them. Each goes alone, for the venue may not know it any more.
 */
export async function sweepAllMargin(
  session: MarginSession,
  listed: readonly string[],
): Promise<void> {
  await runMarginSweep(session, listed);
  for (const dex of await tradedDexes()) {
    if (!listed.includes(dex)) await runMarginSweep(session, [dex]).catch(() => {});
  }
}

const idleMargin = async (
  wallet: string,
  dexes: readonly string[],
  maxAgeMs: number | null,
): Promise<MarginMove[]> =>
  planSweep(await Promise.all(dexes.map((dex) => readSweepInput(wallet, dex, maxAgeMs))));

async function isStillIdle(wallet: string, { dex, amount }: MarginMove): Promise<boolean> {
  const [now] = await idleMargin(wallet, [dex], null);
  return now !== undefined && Number(now.amount) >= Number(amount);
}

/** Counting them costs the venue's patience: only a lane that may be swept is asked for its orders. */
async function readSweepInput(
  wallet: string,
  dex: string,
  maxAgeMs: number | null,
): Promise<SweepInput> {
  const known = maxAgeMs === null ? null : peekDexAccounts(wallet, [dex], maxAgeMs);
  const { withdrawable, positions } =
    known?.[0] ?? (await fetchDexAccount(wallet, dex, LIVE_ACCOUNT_READ));
  const lane = { dex, withdrawable, positions };
  if (planSweep([{ ...lane, openOrders: 0 }]).length === 0) return lane;
  const [resting, running] = await Promise.all([
    fetchDexOpenOrderCount(wallet, dex, LIVE_ACCOUNT_READ),
    fetchRunningTwaps(wallet, [dex], LIVE_ACCOUNT_READ),
  ]);
  return { ...lane, openOrders: resting + running.length };
}
