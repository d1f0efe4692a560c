import { isRelayTimeoutError } from '@/core/timers/deadlines';
import { EARN_INTENT_SURFACE, withExclusiveIntentSurface } from '@/execution/intents/intentSurface';
import { orderRoad } from '@/execution/posting/orderRoad';
import type { MarginSession } from '@/execution/session/agentSession';
import { still, type OrderOwner } from '@/execution/session/orderOwner';
import { UserError } from '@/i18n/userError';
import { clock } from '@/platform/clock';
import { spotPerpTransferOffered } from '@/venue/account/mode/accountMode';
import { ACCOUNT_MODE_FRESH_MS } from '@/venue/account/mode/accountModes';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { resolveAccountMode, walkLedgerUpdates } from '@/venue/userAccount';
import { identityBefore, snapshotStart } from '../ledgerProof/identityBefore';
import { confirmedTransfers } from '../ledgerProof/lateRows';
import {
  clearPendingSpotTransfer,
  hydratePendingSpotTransfer,
  setPendingSpotTransfer,
} from '../ledgerProof/pendingSpotTransfer';
import {
  SPOT_TRANSFER_RESNAPSHOT_AFTER_MS,
  type PendingSpotTransfer,
  type TransferIdentity,
} from '../ledgerProof/spotTransferLedger';
import { relaySpotTransfer, type SpotTransfer } from './relaySpotTransfer';
import { noteAnswerLost, noteTransferVerdict } from './settleSpotTransfer';
import { noteOwnTransfer } from './spotArrival';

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
    const { wallet } = owner;
    const isListed = confirmedTransfers.areListed(
      wallet,
      startedAt,
      ({ amount, toPerp }) => amount === transfer.amount && toPerp === transfer.toPerp,
    );
    // Whoever has left waits for no late row.
    const isUpToDate = (rows: readonly LedgerUpdate[]) => !isWanted() || isListed(rows);
    let identity = await readIdentity(owner, isUpToDate);
    assertWanted(isWanted);

    let record: PendingSpotTransfer | undefined;
    async function secure() {
      assertWanted(isWanted);
      if (clock.now() - startedAt > SPOT_TRANSFER_RESNAPSHOT_AFTER_MS) {
        identity = await readIdentity(owner, isUpToDate);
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
  if (verdict === 'moved') {
    confirmedTransfers.expect(wallet, record);
    await noteOwnTransfer(wallet, record);
  }
  await clearPendingSpotTransfer(wallet, record);
}

async function assertTransferOffered(owner: OrderOwner): Promise<void> {
  const reading = resolveAccountMode(owner.wallet, ACCOUNT_MODE_FRESH_MS).catch(unread);
  if (!spotPerpTransferOffered(await still(owner, reading))) {
    throw new UserError('assets.transferNotOfferedUnified', 'one balance: nothing to transfer');
  }
}

function readIdentity(
  owner: OrderOwner,
  isUpToDate: (rows: readonly LedgerUpdate[]) => boolean,
): Promise<TransferIdentity> {
  const road = { ...orderRoad, walkLedger: walkLedgerUpdates };
  const read = () => walkLedgerUpdates(owner.wallet, snapshotStart(clock.now()));
  return still(owner, identityBefore(owner, road, read, isUpToDate).catch(unread));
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
