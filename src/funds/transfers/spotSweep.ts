import { isRelayTimeoutError } from '@/core/timers/deadlines';
import { EARN_INTENT_SURFACE, withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import { hasApprovedKey } from '@/execution/permission/agentApproval';
import { venueTimeFor } from '@/execution/posting/venueClock';
import type { MarginSession } from '@/execution/session/agentSession';
import { still } from '@/execution/session/orderOwner';
import { transferAmountString } from '@/lib/usdcAmount';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';
import { fetchSpotFlags, type SpotFlags } from '@/spot/flags/spotFlags';
import { switchEmbeddedToUnifiedNow } from '@/spot/unified/offerUnifiedSwitch';
import { noSheetOpen } from '@/ui/openSheets';
import { keepsSpotApart } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import {
  fetchSpotUsdcBalance,
  fetchUserFillsSince,
  resolveAccountMode,
  walkLedgerUpdates,
} from '@/venue/userAccount';
import { judgeEarnAction, usdcLeftInSpot, type PendingEarnAction } from '../ledgerProof/earnLedger';
import {
  clearPendingEarnAction,
  findPendingEarnAction,
  setPendingEarnAction,
} from '../ledgerProof/pendingEarnAction';
import {
  hasPendingSpotTransfer,
  hydratePendingSpotTransfer,
  spotTransferHoldsSweep,
} from '../ledgerProof/pendingSpotTransfer';
import { ledgerResolveStartTime, SPOT_TRANSFER_STALE_MS } from '../ledgerProof/spotTransferLedger';
import { askMoveToPerps } from './askMoveToPerps';
import { relaySpotTransfer } from './relaySpotTransfer';
import { settleSpotTransfer } from './settleSpotTransfer';
import { muteSpotArrivalPrompt, noteSpotArrival, noteSpotTotal } from './spotArrival';
import {
  findSpotReturn,
  forgetSpotReturn,
  isReturning,
  noteLeftInSpot,
  type SpotReturn,
} from './spotReturn';
import type { SpotSweepRequest } from './spotSweepRunner';

/** After a move whose answer was lost: it may still be on its way. */
export const SPOT_SWEEP_TIMEOUT_HOLD_MS = 30_000;
export const SPOT_SWEEP_MIN_USDC = 1;
const CENT = 0.01;
const TRANSFER_UNDER_WAY = 'Another transfer is under way.';

/** What a sweep remembers for as long as it is mounted, whoever's it is. */
export interface SweepMemory {
  running: Promise<void> | null;
  isAsking: boolean;
  /** By the monotonic clock. */
  heldUntil: number;
}

export const newSweepMemory = (): SweepMemory => ({
  running: null,
  isAsking: false,
  heldUntil: -Infinity,
});

/**
 * Takes USDC that lies idle in Spot to Perps: by itself where spot trading is off or the app has put
 * it there, and with the user's consent otherwise. One at a time; what fails is left to the next one.
 * @param openSession for as long as the sweep is mounted, and throws without a user
 */
export function createSpotSweep(openSession: () => MarginSession, memory: SweepMemory) {
  async function run(request: SpotSweepRequest = {}): Promise<boolean> {
    // What the app has put there is not left to the next round, which may only ask about it.
    while (request.appInitiated && memory.running) await memory.running;
    if (memory.running || clock.monotonic() < memory.heldUntil) return false;
    let mayHaveMoved = true;
    memory.running = sweep(request)
      .catch((error: unknown) => {
        mayHaveMoved = isRelayTimeoutError(error);
        if (mayHaveMoved) memory.heldUntil = clock.monotonic() + SPOT_SWEEP_TIMEOUT_HOLD_MS;
      })
      .finally(() => {
        memory.running = null;
      });
    await memory.running;
    return mayHaveMoved;
  }

  async function sweep(request: SpotSweepRequest): Promise<void> {
    const session = openSession();
    const { owner } = session;
    const user = owner.wallet;
    if (request.user !== undefined && request.user !== user) throw new Error('Its user has gone.');
    await still(owner, settleForgotten(user));
    if (await still(owner, spotTransferHoldsSweep(user))) throw new Error(TRANSFER_UNDER_WAY);
    const mode = await still(owner, resolveAccountMode(user, ACCOUNT_MODE_FRESH_MS));
    // With one balance for all, nothing has to return any more.
    if (!keepsSpotApart(mode)) return forgetSpotReturn(user);
    await still(owner, settleEarnAction(owner));
    const flags = await still(owner, fetchSpotFlags());
    if (!flags) throw new Error('The switches of spot trading could not be read.');

    const at = venueTimeFor(clock.now()) ?? clock.now();
    const { total, hold } = await still(owner, fetchSpotUsdcBalance(user));
    const free = total - hold;
    const owed = await still(owner, findSpotReturn(user));
    if (!request.appInitiated && isReturning(user)) throw new Error(TRANSFER_UNDER_WAY);
    const {
      minUsdc = SPOT_SWEEP_MIN_USDC,
      appInitiated = false,
      maxUsdc = Infinity,
    } = owed ? await withReturn(request, user, owed, total) : request;
    // The venue may show it late. Whoever has asked then asks again.
    if (appInitiated && free < minUsdc) throw new Error('The USDC is not there yet.');
    const isSilent = appInitiated || !flags.spotEnabled;
    if (!isSilent && isToBeUnified(flags) && !(await still(owner, hasApprovedKey()))) {
      throw new Error('The key that gives the account one balance for all is not approved yet.');
    }
    // What an order gives back when it is cancelled has not arrived: the total tells.
    const hasGrown =
      !isSilent &&
      !memory.isAsking &&
      (await still(
        owner,
        noteSpotArrival(user, { total, at, soldSince: (time) => soldSince(user, time) }),
      ));
    const most = appInitiated && Number.isFinite(maxUsdc) ? Math.max(0, maxUsdc) : free;
    // Interest has come since, and a fraction of a cent is not left alone. More is the user's own.
    const usdc = free - most < CENT ? free : most;
    if (usdc < minUsdc || !(isSilent || hasGrown)) return;
    if (await still(owner, isUnifiedNow(session, flags))) return;

    const amount = transferAmountString(usdc);
    if (!isSilent) {
      void offer(owner, amount, { total: total - usdc, at });
      return;
    }
    await withExclusiveIntentSurface(owner, EARN_INTENT_SURFACE, 'transfer', async () => {
      // The user may have moved the same money since the first look.
      if (hasPendingSpotTransfer(user)) throw new Error(TRANSFER_UNDER_WAY);
      try {
        await relaySpotTransfer(session, { amount, toPerp: true }, () => {});
      } catch (error) {
        // What may have moved is not moved again: that would be the user's own.
        if (owed && isRelayTimeoutError(error)) await forgetSpotReturn(user);
        throw error;
      }
      if (owed) await forgetSpotReturn(user);
      await noteSpotTotal(user, total - usdc, at);
    });
  }

  /**
   * The answer may come minutes later: then everything is looked at anew, but for the consent.
   * @param rest what was to stay in Spot
   */
  async function offer(
    { wallet: user, isSignedIn }: MarginSession['owner'],
    amount: string,
    rest: { total: number; at: number },
  ): Promise<void> {
    memory.isAsking = true;
    await noSheetOpen();
    // Once the account has one balance, all of it stands in Spot, and nothing has arrived there.
    const mode = await resolveAccountMode(user, 0).catch(() => null);
    const isApart = mode === null || keepsSpotApart(mode);
    const choice = isApart && isSignedIn() ? await askMoveToPerps(amount) : null;
    if (choice === 'mute') await muteSpotArrivalPrompt(user);
    if (choice === 'move' && isSignedIn()) {
      // A move that fails is asked about again: to whoever agreed it must not just stay undone.
      await noteSpotTotal(user, rest.total, rest.at);
      await run({ appInitiated: true, maxUsdc: Number(amount), user });
    }
    memory.isAsking = false;
  }

  return run;
}

/** A transfer that nobody has asked about since would keep the sweep off for good. */
async function settleForgotten(user: string): Promise<void> {
  const record = await hydratePendingSpotTransfer(user);
  if (!record || clock.now() - record.tapAt <= SPOT_TRANSFER_STALE_MS) return;
  // First, for once the transfer is settled its record is gone.
  const { total } = await fetchSpotUsdcBalance(user);
  const verdict = await settleSpotTransfer(user, record);
  if (verdict !== 'moved' || !record.forEarn) return;
  await noteLeftInSpot(user, Number(record.amount), total);
}

/** Of these it is known that they were carried out, and nothing of them is left to do. */
const doneActions = new WeakSet<PendingEarnAction>();

/**
 * USDC that waits in Spot to be lent has not arrived there, nor has what was taken back: it returns
 * once the ledger tells what became of it.
 */
async function settleEarnAction(owner: MarginSession['owner']): Promise<void> {
  const { wallet } = owner;
  const record = await findPendingEarnAction(wallet);
  if (!record || doneActions.has(record)) return;
  const walk = await walkLedgerUpdates(wallet, ledgerResolveStartTime(record));
  const verdict = judgeEarnAction(record, walk);
  if (verdict === 'unknown') throw new Error('USDC in Spot may still be lent.');
  const usdc = usdcLeftInSpot(record, walk);
  if (verdict === 'moved' && usdc === 0) {
    doneActions.add(record);
    return;
  }
  const { total } = await fetchSpotUsdcBalance(wallet);
  await withExclusiveIntentSurface(owner, EARN_INTENT_SURFACE, 'transfer', async () => {
    // An Earn action may have found out first, and have written a record of its own.
    const isRecord = (await findPendingEarnAction(wallet)) === record;
    if (!isRecord || isReturning(wallet)) throw new Error(TRANSFER_UNDER_WAY);
    if (usdc > 0) await noteLeftInSpot(wallet, usdc, total);
    if (verdict === 'not-moved') await clearPendingEarnAction(wallet);
    // The record stays: whoever asks for the same again does not want it twice.
    else await setPendingEarnAction(wallet, { ...record, isReturnNoted: true });
  });
}

/** What is owed goes back with the request, unless the user has lent or moved it since. */
async function withReturn(
  request: SpotSweepRequest,
  user: string,
  { usdc, rest }: SpotReturn,
  total: number,
): Promise<SpotSweepRequest> {
  const left = Math.min(usdc, total - rest);
  if (left < SPOT_SWEEP_MIN_USDC) {
    await forgetSpotReturn(user);
    return request;
  }
  const { appInitiated, maxUsdc = Infinity } = request;
  return { ...request, appInitiated: true, maxUsdc: appInitiated ? left + maxUsdc : left };
}

/**
 * What coins have brought, in USDC. What was spent on others is left out: a purchase that the last
 * total knew already would pass for an arrival.
 */
async function soldSince(user: string, time: number): Promise<number> {
  const { fills } = await fetchUserFillsSince(user, time);
  return fills
    .filter(({ coin, side }) => isVenueSpotCoin(coin) && side === 'A')
    .reduce((sum, { px, sz, fee }) => sum + px * sz - fee, 0);
}

const isToBeUnified = ({ unifiedNewUsers, unifiedExistingPrompt }: SpotFlags): boolean =>
  unifiedNewUsers || unifiedExistingPrompt;

/** Where accounts are to have one balance for all, that comes before any move between two. */
async function isUnifiedNow(
  { owner, signTypedData }: MarginSession,
  flags: SpotFlags,
): Promise<boolean> {
  if (!isToBeUnified(flags)) return false;
  const outcome = await switchEmbeddedToUnifiedNow(owner.wallet, signTypedData).catch(() => null);
  return outcome === 'switched' || outcome === 'already';
}
