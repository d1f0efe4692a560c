import { fetchExplorerTxs, type ExplorerTx } from '@/execution/posting/explorer';
import type { OrderRoad } from '@/execution/posting/orderRoad';
import { notEvidence } from '@/execution/posting/venueErrors';
import { usdcEqual } from '@/lib/usdcAmount';
import type { LedgerUpdate } from '@/venue/history/ledger';
import type { LedgerWalk } from '@/venue/history/ledgerWalk';
import type { WithdrawalNonceRead } from '../record/withdrawalNonceRead';

/** A send to another account at the venue. */
export interface SignedSend {
  owner: string;
  destination: string;
  amountUsdc: string;
  nonce: number;
  /** What `equalSendHashes` gave before it was signed. */
  snapshotHashes?: readonly string[];
}

export interface SendSighting extends WithdrawalNonceRead {
  /** A transfer like this one reached the ledger, and nothing tells whether it is this one. */
  ambiguous: boolean;
}

export interface EvidenceRoad extends Pick<OrderRoad, 'ask'> {
  walkLedger(user: string, startTime: number): Promise<LedgerWalk>;
}

/** Longer than the venue takes a nonce that lies ahead of its clock: no earlier row can be the send's. */
const SEND_LEDGER_LOOKBACK_MS = 90_000_000;

const ledgerOf = ({ owner, nonce }: SignedSend, { walkLedger }: EvidenceRoad) =>
  walkLedger(owner, Math.max(0, nonce - SEND_LEDGER_LOOKBACK_MS));

/**
 * The transfers like this one that are on the ledger before it is signed: the same person may be
 * paid the same sum twice in a day. Reads just what `venueSendIdentityRead` will read.
 */
export async function equalSendHashes(send: SignedSend, road: EvidenceRoad): Promise<string[]> {
  const { rows, complete } = await ledgerOf(send, road);
  if (!complete) return notEvidence('the ledger was not read to its end');
  return rows.filter((row) => isLike(send, row)).map(({ hash }) => hash.toLowerCase());
}

/**
 * What became of a signed send. Fails with any read: a part of the records proves nothing. That a
 * request was refused is no proof that it is dead; the caller waits until it can't be carried out.
 */
export async function venueSendIdentityRead(
  send: SignedSend,
  road: EvidenceRoad,
): Promise<SendSighting> {
  const { txs, observedAtMs } = await fetchExplorerTxs(send.owner.toLowerCase(), road.ask);
  const sighting = { ambiguous: false, provenAbsent: false, observedVenueMs: observedAtMs };
  const sends = txs.filter(({ action }) => action.type === 'usdSend').map(parseUsdSend);
  if (sends.some((tx) => tx.isExecuted && tx.nonce === send.nonce && isTo(send, tx))) {
    return { ...sighting, found: true };
  }

  const { rows, complete } = await ledgerOf(send, road);
  /** What tells one transfer from another like it. Some ledger rows lack it, and the explorer may know. */
  const nonceOf = ({ hash, delta: { nonce } }: LedgerUpdate) =>
    typeof nonce === 'number' ? nonce : sends.find((tx) => tx.hash === hash.toLowerCase())?.nonce;
  const isNew = ({ hash }: LedgerUpdate) => !send.snapshotHashes?.includes(hash.toLowerCase());
  const alike = rows.filter((row) => isLike(send, row));
  // The venue lists some nonces in microseconds.
  if (alike.some((row) => [send.nonce, send.nonce * 1000].includes(nonceOf(row) ?? NaN))) {
    return { ...sighting, found: true };
  }
  const ambiguous = alike.some((row) => nonceOf(row) === undefined && isNew(row));
  return { ...sighting, found: false, ambiguous, provenAbsent: !ambiguous && complete };
}

interface Payout {
  destination: unknown;
  amount: unknown;
}

const isTo = ({ destination, amountUsdc }: SignedSend, payout: Payout): boolean =>
  typeof payout.destination === 'string' &&
  payout.destination.toLowerCase() === destination.toLowerCase() &&
  typeof payout.amount === 'string' &&
  usdcEqual(payout.amount, amountUsdc);

function isLike(send: SignedSend, { delta }: LedgerUpdate): boolean {
  const { type, user, destination, token } = delta;
  const isUsdc = typeof token !== 'string' || token.toUpperCase() === 'USDC';
  if (typeof user !== 'string' || user.toLowerCase() !== send.owner.toLowerCase()) return false;
  if (type === 'internalTransfer') return isTo(send, { destination, amount: delta.usdc });
  return type === 'send' && isUsdc && isTo(send, { destination, amount: delta.amount });
}

function parseUsdSend({ action, hash, error }: ExplorerTx) {
  const { time: nonce, destination, amount } = action;
  const isWhole =
    typeof nonce === 'number' &&
    typeof destination === 'string' &&
    typeof amount === 'string' &&
    typeof hash === 'string' &&
    (error == null || typeof error === 'string');
  if (!isWhole) return notEvidence('malformed usdSend tx row — not evidence');
  return { nonce, destination, amount, hash: hash.toLowerCase(), isExecuted: error == null };
}
