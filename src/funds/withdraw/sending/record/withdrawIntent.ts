import { INTENT_KEY_PREFIX } from '@/execution/intents/intentRecords';
import { CorruptIntentRecordError } from '@/execution/posting/venueErrors';
import { errors } from '@/i18n/en/qel/errors';
import { isString } from '@/lib/checks';
import { dCmp, dec, parseDec } from '@/lib/exactDecimal';
import { isAddress } from '@/lib/hex';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { keyValueStore } from '@/platform/keyValueStore';
import { recordIntegrityDigest } from '@/signing/keys/recordIntegrity';

/** Where a withdrawal goes: to a wallet on Arbitrum, or to another account at the venue. */
export type WithdrawNetwork = 'arbitrum' | 'hyperliquid';

/** A withdrawal whose owner does not know yet how it ended. One for each owner. */
export interface DurableWithdrawIntent {
  owner: string;
  destination: string;
  /** See `isWithdrawIntentAmount`. */
  amountUsdc: string;
  /** The signed one, in milliseconds. */
  nonce: number;
  /** Device time of writing. */
  at: number;
  /** Absent: Arbitrum. */
  network?: WithdrawNetwork;
  feeQuotedUsdc?: string;
  /** The newest hashes of the venue's ledger before a send. */
  snapshotHashes?: string[];
  /** The venue shows a transfer like this one, and nobody can tell whether it is this one. */
  ambiguous?: true;
  /** It has gone through: the record is left until its owner has seen that. */
  carriedOut?: true;
  /** Absent in old records, which are never acted upon. */
  integrity?: string;
}

export type UnsealedWithdrawIntent = Omit<DurableWithdrawIntent, 'integrity'>;

export const WITHDRAW_INTENT_MIN_USDC = 10;
export const HL_SEND_INTENT_MIN_USDC = 1;
export const WITHDRAW_INTENT_MAX_USDC = 1_000_000_000;
export const WITHDRAW_INTENT_AMOUNT_RE = /^\d+(\.\d{1,6})?$/;

/*
 * Chosen once, for ever: with another tag every record on every phone would look forged, and lock
 * its owner's withdrawals.
 */
const SEAL_V1 = 'vorlo.withdrawIntent.v1';
const SEAL_V2 = 'vorlo.withdrawIntent.v2';

const keyOf = (owner: string): string => `${INTENT_KEY_PREFIX}${owner.toLowerCase()}.withdraw`;

/** Has to end well before the withdrawal is posted. The owner has no other one. */
export async function persistDurableWithdrawIntent(
  intent: UnsealedWithdrawIntent,
  store = keyValueStore,
): Promise<void> {
  const { owner } = intent;
  const text = sealed(intent);
  // A record that cannot be read again would lock withdrawals for good.
  if (!decode(text, owner)) throw notSecured();
  await store.set(keyOf(owner), text).catch(async (cause: unknown) => {
    await clearDurableWithdrawIntent(owner, store);
    throw notSecured(cause);
  });
}

/**
 * Writes over the record of a withdrawal that may have been carried out. Where that fails the old
 * record stays: without one the withdrawal would be forgotten, and could be made twice.
 */
export const rewriteDurableWithdrawIntent = (
  intent: UnsealedWithdrawIntent,
  store = keyValueStore,
): Promise<void> => store.set(keyOf(intent.owner), sealed(intent)).catch(() => {});

const sealed = (intent: UnsealedWithdrawIntent): string =>
  JSON.stringify({ ...intent, integrity: withdrawIntentIntegrity(intent) });

const notSecured = (cause?: unknown): Error => new Error(errors.withdrawalNotSecured, { cause });

/** Null when there is none. One that cannot be read stays, and keeps withdrawals locked. */
export async function readDurableWithdrawIntent(
  owner: string,
  store = keyValueStore,
): Promise<DurableWithdrawIntent | null> {
  const text = await store.get(keyOf(owner));
  if (text === null) return null;
  const intent = decode(text, owner);
  if (intent) return intent;
  console.error(
    `[intents] corrupt durable withdraw-intent record for ${owner} — withdrawals stay locked on this device`,
  );
  throw new CorruptIntentRecordError('withdrawal');
}

export const clearDurableWithdrawIntent = (owner: string, store = keyValueStore): Promise<void> =>
  store.remove(keyOf(owner)).catch(() => {});

/** The seal that tells a damaged or altered record from a whole one. */
export function withdrawIntentIntegrity(intent: UnsealedWithdrawIntent): string {
  const { owner, destination, amountUsdc, nonce, at, network } = intent;
  const fields = [owner, destination, amountUsdc, nonce, at];
  if (!network) return recordIntegrityDigest(SEAL_V1, fields);
  const { feeQuotedUsdc = '', snapshotHashes = [], ambiguous } = intent;
  return recordIntegrityDigest(SEAL_V2, [
    ...fields,
    network,
    feeQuotedUsdc,
    snapshotHashes.join(','),
    ambiguous ? 'ambiguous' : '',
  ]);
}

export function isWithdrawIntentAmount(
  amount: string,
  network: WithdrawNetwork = 'arbitrum',
): boolean {
  const usdc = WITHDRAW_INTENT_AMOUNT_RE.test(amount) ? parseDec(amount) : null;
  const min = network === 'hyperliquid' ? HL_SEND_INTENT_MIN_USDC : WITHDRAW_INTENT_MIN_USDC;
  return (
    usdc !== null && dCmp(usdc, dec(min)) >= 0 && dCmp(usdc, dec(WITHDRAW_INTENT_MAX_USDC)) <= 0
  );
}

function decode(text: string, owner: string): DurableWithdrawIntent | null {
  const record = parsedJson(text);
  if (!isIntent(record) || record.owner.toLowerCase() !== owner.toLowerCase()) return null;
  const isWhole =
    record.integrity === undefined || record.integrity === withdrawIntentIntegrity(record);
  return isWhole ? record : null;
}

const isIntent = (record: unknown): record is DurableWithdrawIntent =>
  isRecord(record) &&
  isString(record.owner) &&
  hasWithdrawalTerms(record) &&
  isAbsentOr(record.snapshotHashes, (hashes) => Array.isArray(hashes) && hashes.every(isString)) &&
  isAbsentOr(record.ambiguous, (flag) => flag === true) &&
  isAbsentOr(record.carriedOut, (flag) => flag === true);

/** What every stored record of a withdrawal has to say, and how. */
export const hasWithdrawalTerms = (record: Record<string, unknown>): boolean =>
  isAddress(record.destination) &&
  isNetwork(record.network) &&
  isString(record.amountUsdc) &&
  isWithdrawIntentAmount(record.amountUsdc, record.network) &&
  isPositiveInteger(record.nonce) &&
  Number.isFinite(record.at) &&
  Number(record.at) >= 0 &&
  isAbsentOr(record.feeQuotedUsdc, (fee) => isString(fee) && /^\d+(\.\d{1,8})?$/.test(fee));

const isNetwork = (value: unknown): value is WithdrawNetwork | undefined =>
  value === undefined || value === 'arbitrum' || value === 'hyperliquid';

const isAbsentOr = (value: unknown, check: (value: unknown) => boolean): boolean =>
  value === undefined || check(value);
