import { isRelayTimeoutError } from '@/core/timers/deadlines';
import { EARN_INTENT_SURFACE, withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import type { MarginSession } from '@/execution/session/agentSession';
import { still, type OrderOwner } from '@/execution/session/orderOwner';
import { UserError } from '@/i18n/userError';
import { clock } from '@/platform/clock';
import { spotPerpTransferOffered } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import { resolveAccountMode, walkLedgerUpdates } from '@/venue/userAccount';
import {
  clearPendingSpotTransfer,
  hydratePendingSpotTransfer,
  setPendingSpotTransfer,
} from './pendingSpotTransfer';
import { relaySpotTransfer, type SpotTransfer } from './relaySpotTransfer';
import { noteAnswerLost, noteTransferVerdict } from './settleSpotTransfer';
import { noteOwnTransfer } from './spotArrival';
import {
  SPOT_TRANSFER_RESNAPSHOT_AFTER_MS,
  SPOT_TRANSFER_SNAPSHOT_LOOKBACK_MS,
  snapshotTransferIdentity,
  type PendingSpotTransfer,
  type TransferIdentity,
} from './spotTransferLedger';

/**
 * Makes a transfer that the user has confirmed. Gives false when it is open what became of it, or of
 * an earlier one: the record tells which. Any error means that nothing has moved.
 *
 * Earn and the sweep keep off meanwhile: while the wallet signs there is no record yet, and they
 * would move the same money.
 * @param isWanted false once the user has left; then nothing leaves either
 */
export const makeSpotTransfer = (
  session: MarginSession,
  transfer: SpotTransfer,
  isWanted: () => boolean,
): Promise<boolean> =>
  withExclusiveIntentSurface(session.owner, EARN_INTENT_SURFACE, 'transfer', async () => {
    const { owner } = session;
    if (await still(owner, hydratePendingSpotTransfer(owner.wallet).catch(unsaved))) return false;
    await assertTransferOffered(owner);
    const startedAt = clock.now();
    let identity = await still(owner, readIdentity(owner.wallet));
    assertWanted(isWanted);

    let record: PendingSpotTransfer | undefined;
    async function secure() {
      assertWanted(isWanted);
      if (clock.now() - startedAt > SPOT_TRANSFER_RESNAPSHOT_AFTER_MS.ms) {
        identity = await still(owner, readIdentity(owner.wallet));
        assertWanted(isWanted);
      }
      record = {
        amount: transfer.amount,
        tapAt: clock.now(),
        ...identity,
        toPerp: transfer.toPerp,
      };
      noteTransferVerdict(record, 'unknown');
      await setPendingSpotTransfer(owner.wallet, record).catch(unsaved);
      assertWanted(isWanted);
    }

    try {
      await relaySpotTransfer(session, transfer, secure);
      if (record) await settle(owner, record, 'moved');
      return true;
    } catch (error) {
      if (record && isRelayTimeoutError(error)) {
        noteAnswerLost(record);
        return false;
      }
      if (record) await settle(owner, record, 'not-moved');
      throw error;
    }
  });

async function settle(
  { wallet }: OrderOwner,
  record: PendingSpotTransfer,
  verdict: 'moved' | 'not-moved',
): Promise<void> {
  noteTransferVerdict(record, verdict);
  if (verdict === 'moved') await noteOwnTransfer(wallet, record);
  await clearPendingSpotTransfer(wallet, record);
}

async function assertTransferOffered(owner: OrderOwner): Promise<void> {
  const reading = resolveAccountMode(owner.wallet, ACCOUNT_MODE_FRESH_MS).catch(unread);
  if (!spotPerpTransferOffered(await still(owner, reading))) {
    throw new UserError('assets.transferNotOfferedUnified', 'one balance: nothing to transfer');
  }
}

/** What the ledger shows before the transfer. Without a moment to count from, none is made. */
async function readIdentity(user: string): Promise<TransferIdentity> {
  const from = clock.now() - SPOT_TRANSFER_SNAPSHOT_LOOKBACK_MS;
  const { rows, complete, dateHeader } = await walkLedgerUpdates(user, from).catch(unread);
  const identity = snapshotTransferIdentity(rows, dateHeader);
  return complete && identity.venueAnchorMs !== undefined ? identity : unread();
}

function assertWanted(isWanted: () => boolean): void {
  if (!isWanted()) throw notStarted('abandoned');
}

const unsaved = (): never => {
  throw notStarted('record');
};

const notStarted = (why: string) =>
  new UserError('terminal.transferRecordSaveFailed', `transfer record unwritable: ${why}`);

const unread = (): never => {
  throw new UserError('terminal.venueUnreachableNothingSent', 'venue unread: nothing was sent');
};
