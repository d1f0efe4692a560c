import { createSequence } from '@/core/inSequence';
import { sessionWatch } from '@/core/intentSession';
import { assertNetwork } from '@/execution/posting/assertNetwork';
import type { OrderRoad } from '@/execution/posting/orderRoad';
import type { SubmitResult } from '@/execution/posting/venueAnswers';
import { CorruptIntentRecordError, isVenueResponseLoss } from '@/execution/posting/venueErrors';
import type { SignTypedData, submitUserSignedToVenue } from '@/execution/posting/venueSubmits';
import { UserError } from '@/i18n/userError';
import { isAddress } from '@/lib/hex';
import { PREVIEW } from '@/settings/auth';
import { assertSigningAllowed } from '@/settings/posture';
import type { VenueAction } from '@/signing/actions/venueAction';
import { userSignedAction } from '@/signing/documents/userSignedAction';
import type { VenueSignature } from '@/signing/keys/signature';
import type { RecordQueue } from '../booking/recordQueue';
import type { RecordSource } from '../booking/recordStore';
import { venueWithdrawalNonceRead } from '../record/withdrawalNonceRead';
import {
  clearDurableWithdrawIntent,
  isWithdrawIntentAmount,
  persistDurableWithdrawIntent,
  readDurableWithdrawIntent,
  rewriteDurableWithdrawIntent,
  type DurableWithdrawIntent,
  type UnsealedWithdrawIntent,
} from '../record/withdrawIntent';
import {
  equalSendHashes,
  venueSendIdentityRead,
  type EvidenceRoad,
  type SendSighting,
} from './sendEvidence';
import { withdrawActionType, withdrawDocument, type WithdrawalOrder } from './withdrawDocument';
import {
  ACCOUNT_CHANGED,
  CARRIED_OUT,
  EXPIRED,
  OWN_ADDRESS,
  refused,
  SNAPSHOT_UNREAD,
  STORAGE_UNREADABLE,
  unconfirmed,
  WITHDRAW_BUSY,
  type WithdrawalOutcome,
} from './withdrawOutcome';

/** Between the reads that look for a withdrawal whose answer was lost. */
export const WITHDRAW_RECONCILE_DELAYS_MS = [2000, 4000, 6000];
/** Past its nonce by this much, by the venue's own clock, a request can't be carried out any more. */
export const WITHDRAW_INTENT_EXPIRY_MS = 259_200_000;

/** The one withdrawal of which it isn't known whether it went through. */
export interface PendingWithdrawal extends UnsealedWithdrawIntent {
  /** Written by an old version of the app, without a seal: nothing is ever done about it. */
  unverified?: boolean;
  /** What was posted, for as long as the app runs. Only these bytes may go out again. */
  signed?: { action: VenueAction; signature: VenueSignature };
}

export interface WithdrawRoad
  extends Pick<OrderRoad, 'store' | 'now' | 'wait' | 'nextNonce' | 'saysOffline'>, EvidenceRoad {
  submit: typeof submitUserSignedToVenue;
  /** Of this user, now that money may have left. A calm account is read once a minute only. */
  readBalancesAgain(owner: string): void;
  queue: Pick<
    RecordQueue,
    'enqueueWithdrawalRecord' | 'postWithdrawalRecordOwnerBound' | 'drainPendingWithdrawalRecords'
  >;
}

interface Memory {
  isSameSession: () => boolean;
  /** Whose record on the device has been read, in lower case. */
  loadedOwner: string | null;
  pending: PendingWithdrawal | null;
  /**
   * On its way or carried out, and its user has not seen how it ended: the page may have gone, or
   * the app. Until they have, the same withdrawal must not be offered as a new one.
   */
  unseen: PendingWithdrawal | null;
  /** The user has started something that is still at work. */
  isBusy: boolean;
  /** What the background asks. */
  asking: Promise<void> | null;
}

const emptyMemory = (): Memory => ({
  isSameSession: sessionWatch(),
  loadedOwner: null,
  pending: null,
  unseen: null,
  isBusy: false,
  asking: null,
});

/**
 * Takes USDC out of the account, at most once for each confirmation, and has it booked. What is
 * posted stands on the device first. When the answer is lost nothing is signed again: the venue is
 * asked, and until it can tell, no other withdrawal begins.
 */
export function createWithdrawEngine(road: WithdrawRoad) {
  const { store, queue } = road;
  /** Reads and writes of the device's record: a late removal must not hit the next withdrawal's. */
  const inSequence = createSequence();

  /** How withdrawals of this run ended, by nonce. */
  const ended = new Map<number, WithdrawalOutcome>();

  let memory = emptyMemory();
  /** Of whoever is signed in now. Nothing of it outlives their session. */
  const current = (): Memory => {
    if (!memory.isSameSession()) memory = emptyMemory();
    return memory;
  };

  /** Runs one thing that the user has started, and refuses a second one meanwhile. */
  async function alone(task: () => Promise<WithdrawalOutcome>): Promise<WithdrawalOutcome> {
    const own = current();
    if (own.isBusy) return refused(WITHDRAW_BUSY);
    own.isBusy = true;
    try {
      return await task();
    } finally {
      own.isBusy = false;
    }
  }

  async function hydratePendingWithdrawal(owner: string): Promise<void> {
    const user = owner.toLowerCase();
    const own = current();
    if (own.loadedOwner === user) return;
    const intent = await inSequence(() => readDurableWithdrawIntent(owner, store));
    if (own.loadedOwner === user) return;
    if (intent?.carriedOut) ended.set(intent.nonce, CARRIED_OUT);
    const outcome = intent && ended.get(intent.nonce);
    own.unseen = outcome?.ok ? intent : null;
    own.pending =
      intent && !outcome ? { ...intent, unverified: intent.integrity === undefined } : null;
    own.loadedOwner = user;
  }

  async function submit(
    order: WithdrawalOrder,
    owner: string,
    sign: SignTypedData,
  ): Promise<WithdrawalOutcome> {
    const { destination, amountUsdc, network, feeQuotedUsdc } = order;
    if (!isAddress(destination) || !isWithdrawIntentAmount(amountUsdc, network)) {
      throw new UserError('withdraw.reviewInvalid', 'The address or amount is out of bounds.');
    }
    const isSend = network === 'hyperliquid';
    if (isSend && destination.toLowerCase() === owner.toLowerCase()) return refused(OWN_ADDRESS);
    const own = current();
    const { isSameSession } = own;
    try {
      await hydratePendingWithdrawal(owner);
    } catch (error) {
      const isCorrupt = error instanceof CorruptIntentRecordError;
      return refused(isCorrupt ? error.message : STORAGE_UNREADABLE);
    }
    if (!isSameSession()) return refused(ACCOUNT_CHANGED);
    const open = own.pending ?? own.unseen;
    if (open) return unconfirmed(open);

    const type = withdrawActionType(order);
    assertSigningAllowed(type);
    const nonce = road.nextNonce();
    const terms = { owner, destination, amountUsdc, nonce };
    let snapshotHashes: string[] | undefined;
    if (isSend) {
      try {
        snapshotHashes = await equalSendHashes(terms, road);
      } catch {
        return refused(SNAPSHOT_UNREAD);
      }
      if (!isSameSession()) return refused(ACCOUNT_CHANGED);
    }

    const document = withdrawDocument(order, nonce);
    const signature = await sign(document);
    // Posted into the void, it would lock withdrawals for days as one that may have gone through.
    await assertNetwork(owner, road);
    if (!isSameSession()) return refused(ACCOUNT_CHANGED);
    const signed = { action: userSignedAction(type, document), signature };
    const intent: UnsealedWithdrawIntent = {
      ...terms,
      at: road.now(),
      ...(isSend && { network, feeQuotedUsdc, snapshotHashes }),
    };
    try {
      await inSequence(() => persistDurableWithdrawIntent(intent, store));
    } catch (error) {
      return refused((error as Error).message);
    }
    if (!isSameSession()) return end(intent, refused(ACCOUNT_CHANGED));

    // From here on the money may leave.
    own.unseen = intent;
    let answer: SubmitResult | null;
    try {
      answer = await post({ ...intent, signed });
    } catch (error) {
      await end(intent, refused((error as Error).message));
      throw error;
    }
    if (answer?.ok) return settle(intent, 'live-flow');
    if (answer) return end(intent, refused(answer.message));
    const held = { ...intent, signed };
    const sighting = await prove(held, isSameSession);
    if (sighting?.found) return settle(held, 'live-flow');
    if (!isSameSession()) return unconfirmed();
    own.pending = held;
    own.unseen = null;
    return sighting?.ambiguous ? markAmbiguous(held) : unconfirmed();
  }

  /** Null: the answer was lost. Fails only while nothing has left the phone. */
  async function post({
    owner,
    nonce,
    signed,
  }: PendingWithdrawal & Required<Pick<PendingWithdrawal, 'signed'>>) {
    try {
      return await road.submit(signed.action, nonce, signed.signature);
    } catch (error) {
      if (isVenueResponseLoss(error)) return null;
      throw error;
    } finally {
      road.readBalancesAgain(owner);
    }
  }

  async function resolve(held: PendingWithdrawal): Promise<WithdrawalOutcome> {
    if (held.unverified || held.ambiguous) return unconfirmed(held);
    const { isSameSession } = current();
    const source = held.signed ? 'live-flow' : 'restore';
    let sighting = await look(held);
    if (sighting?.ambiguous) sighting = await prove(held, isSameSession);
    let refusal: string | undefined;
    const { signed } = held;
    if (signed && !sighting?.found && !sighting?.ambiguous && isSameSession()) {
      // An error that is no lost answer says nothing of the first post either.
      const answer = await post({ ...held, signed }).catch(() => null);
      if (answer?.ok) return settle(held, source);
      refusal = answer?.message;
      sighting = await prove(held, isSameSession);
    }
    if (sighting?.found) return settle(held, source);
    if (!isSameSession()) return unconfirmed();
    if (sighting?.ambiguous) return markAmbiguous(held);
    const { provenAbsent = false, observedVenueMs = null } = sighting ?? {};
    const isDead =
      provenAbsent &&
      observedVenueMs !== null &&
      observedVenueMs - held.nonce > WITHDRAW_INTENT_EXPIRY_MS;
    return isDead ? end(held, refused(refusal ?? EXPIRED)) : unconfirmed();
  }

  /** What the venue's records say; null where they cannot be read, which is no evidence. */
  const look = (held: PendingWithdrawal): Promise<SendSighting | null> =>
    (held.network === 'hyperliquid'
      ? venueSendIdentityRead(held, road)
      : venueWithdrawalNonceRead(held.owner, held.nonce, road).then((read) => ({
          ...read,
          ambiguous: false,
        }))
    ).catch(() => null);

  /**
   * Looks again for some seconds: the venue's records may lag behind. One of them may already show
   * a transfer like this one while another, which would name it, does not know it yet.
   */
  async function prove(held: PendingWithdrawal, isWanted: () => boolean) {
    let sighting = await look(held);
    for (const delay of WITHDRAW_RECONCILE_DELAYS_MS) {
      if (sighting?.found) break;
      await road.wait(delay);
      if (!isWanted()) break;
      sighting = await look(held);
    }
    return sighting;
  }

  /** For what the venue has carried out, whoever is signed in by now: it is booked for its owner. */
  async function settle(held: PendingWithdrawal, source: RecordSource): Promise<WithdrawalOutcome> {
    if (ended.get(held.nonce)?.ok) return CARRIED_OUT;
    const isBooked = await book(held, source);
    if (isBooked) await end(held, CARRIED_OUT);
    const now = current();
    if (now.loadedOwner !== held.owner.toLowerCase()) return CARRIED_OUT;
    const known = { ...held, signed: undefined };
    if (isBooked) now.unseen = known;
    // The record on the device stays, and the next look at the venue books it.
    else if ((now.pending?.nonce ?? held.nonce) === held.nonce) now.pending = known;
    return CARRIED_OUT;
  }

  /** True once the backend knows of it, or the device keeps it until it does. */
  async function book(held: PendingWithdrawal, source: RecordSource): Promise<boolean> {
    const { owner, destination, amountUsdc, nonce, network, feeQuotedUsdc } = held;
    const record = { destination, amountUsdc, nonce, at: road.now(), network, feeQuotedUsdc };
    const enqueue = () =>
      queue.enqueueWithdrawalRecord(owner, record, source).then(
        () => true,
        () => false,
      );
    let isQueued = await enqueue();
    if (!isQueued && source === 'live-flow') {
      if ((await queue.postWithdrawalRecordOwnerBound(owner, record)) === 'acked') return true;
      isQueued = await enqueue();
    }
    // The money has gone, and the user waits: not for the backend.
    if (isQueued) void queue.drainPendingWithdrawalRecords(owner);
    return isQueued;
  }

  /** Nothing is left to find out. What has gone through stays on the device until it was seen. */
  async function end(
    { owner, nonce }: UnsealedWithdrawIntent,
    outcome: WithdrawalOutcome,
  ): Promise<WithdrawalOutcome> {
    await changeRecord({ owner, nonce }, (stored) =>
      outcome.ok
        ? rewriteDurableWithdrawIntent({ ...stored, carriedOut: true }, store)
        : clearDurableWithdrawIntent(owner, store),
    );
    ended.set(nonce, outcome);
    const now = current();
    if (now.pending?.nonce === nonce) now.pending = null;
    if (now.unseen?.nonce === nonce && !outcome.ok) now.unseen = null;
    return outcome;
  }

  /** By now the record may be that of the next withdrawal, which is left alone. */
  const changeRecord = (
    { owner, nonce }: Pick<UnsealedWithdrawIntent, 'owner' | 'nonce'>,
    change: (stored: DurableWithdrawIntent) => Promise<void>,
  ): Promise<void> =>
    inSequence(async () => {
      const stored = await readDurableWithdrawIntent(owner, store).catch(() => null);
      if (stored?.nonce === nonce) await change(stored);
    });

  async function markAmbiguous(held: PendingWithdrawal): Promise<WithdrawalOutcome> {
    const marked = { ...held, ambiguous: true as const };
    current().pending = marked;
    const { signed, unverified, ...intent } = marked;
    await inSequence(() => rewriteDurableWithdrawIntent(intent, store));
    return unconfirmed(marked);
  }

  return {
    /** Loads what an earlier run of the app has left open. Fails while its record is unreadable. */
    hydratePendingWithdrawal,

    /** The one that has to be cleared up before the user may begin another. */
    getPendingWithdrawal: (): PendingWithdrawal | null => current().pending ?? current().unseen,

    /** The user knows that the last one has gone through. */
    noteWithdrawalSeen(): void {
      const { unseen } = current();
      if (!unseen || !ended.get(unseen.nonce)?.ok) return;
      current().unseen = null;
      void changeRecord(unseen, () => clearDurableWithdrawIntent(unseen.owner, store));
    },

    /**
     * Signs and sends a new withdrawal, unless an earlier one is open. Fails only while nothing has
     * left the phone.
     */
    submitWithdrawal: async (order: WithdrawalOrder, owner: string, sign: SignTypedData) =>
      PREVIEW ? CARRIED_OUT : alone(() => submit(order, owner, sign)),

    /**
     * Finds out what became of a withdrawal, also of one that was settled meanwhile. Never signs:
     * at most the same bytes go out again. Never fails.
     */
    checkWithdrawal: ({ nonce }: PendingWithdrawal): Promise<WithdrawalOutcome> =>
      alone(async () => {
        await current().asking;
        const { pending } = current();
        const held = pending?.nonce === nonce ? pending : null;
        return ended.get(nonce) ?? (held ? resolve(held) : unconfirmed());
      }),

    /**
     * For the background: looks once for an open withdrawal, and books it if it was carried out.
     * Sends nothing to the venue that could move money. Never fails.
     */
    async bookPendingWithdrawal(owner: string): Promise<void> {
      const own = current();
      if (own.isBusy || own.asking) return;
      own.asking = lookAndBook(owner).catch(() => {});
      await own.asking;
      own.asking = null;
    },
  };

  async function lookAndBook(owner: string): Promise<void> {
    await hydratePendingWithdrawal(owner);
    const held = current().pending;
    if (!held || held.unverified || held.ambiguous) return;
    const sighting = await look(held);
    if (sighting?.found) await settle(held, held.signed ? 'live-flow' : 'restore');
  }
}
