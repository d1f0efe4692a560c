import type { NewWithdrawal } from '@contract/backend';
import { isString } from '@/lib/checks';
import { dCmp, parseDec } from '@/lib/exactDecimal';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { recordIntegrityDigest } from '@/signing/keys/recordIntegrity';
import {
  hasWithdrawalTerms,
  WITHDRAW_INTENT_AMOUNT_RE,
  type DurableWithdrawIntent,
} from '../record/withdrawIntent';

/**
 * A withdrawal that the venue has carried out, of which the backend has to learn. Venue, backend and
 * device know it by its nonce.
 */
export type WithdrawalRecord = Pick<
  DurableWithdrawIntent,
  'destination' | 'amountUsdc' | 'nonce' | 'at' | 'network' | 'feeQuotedUsdc'
>;

/** As it waits on the device. */
export interface QueuedWithdrawalRecord extends WithdrawalRecord {
  /** In lower case; old records have none. */
  owner?: string;
  /** When the backend last answered with another withdrawal, and how often it did. */
  ackMismatchAt?: number;
  ackMismatchCount?: number;
  integrity: string;
}

/*
 * Chosen once, for ever: with another tag every record on every phone would look forged. What the
 * backend answered lies outside the seal, so that it can be noted without sealing anew.
 */
const SEAL_V1 = 'vorlo.withdrawRecord.v1';
const SEAL_V2 = 'vorlo.withdrawRecord.v2';

type Unsealed = Omit<QueuedWithdrawalRecord, 'integrity'>;

export function withdrawRecordIntegrity(record: Unsealed): string {
  const { owner = null, destination, amountUsdc, nonce, at, network, feeQuotedUsdc = '' } = record;
  const fields = [owner, destination, amountUsdc, nonce, at];
  return network
    ? recordIntegrityDigest(SEAL_V2, [...fields, network, feeQuotedUsdc])
    : recordIntegrityDigest(SEAL_V1, fields);
}

export const sealWithdrawalRecord = (record: Unsealed): QueuedWithdrawalRecord => ({
  ...record,
  integrity: withdrawRecordIntegrity(record),
});

/** @param owner in lower case */
export const isRecordOf = (owner: string, record: unknown): record is QueuedWithdrawalRecord =>
  isWithdrawalRecord(record) && (record.owner ?? owner) === owner;

const isWithdrawalRecord = (record: unknown): record is QueuedWithdrawalRecord =>
  isRecord(record) &&
  (record.owner === undefined || isString(record.owner)) &&
  hasWithdrawalTerms(record) &&
  (record.ackMismatchAt === undefined || Number(record.ackMismatchAt) >= 0) &&
  (record.ackMismatchCount === undefined || isPositiveInteger(record.ackMismatchCount)) &&
  record.integrity === withdrawRecordIntegrity(record as unknown as Unsealed);

/** Two records of one nonce that tell the backend the same. */
export const isSameObligation = (a: WithdrawalRecord, b: WithdrawalRecord): boolean =>
  networkOf(a) === networkOf(b) &&
  a.destination.toLowerCase() === b.destination.toLowerCase() &&
  isSameAmount(a.amountUsdc, b.amountUsdc);

const networkOf = ({ network = 'arbitrum' }: { network?: unknown }) => network;

function isSameAmount(a: string, b: string): boolean {
  const [left, right] = [a, b].map((text) =>
    WITHDRAW_INTENT_AMOUNT_RE.test(text) ? parseDec(text) : null,
  );
  return !!left && !!right && dCmp(left, right) === 0;
}

export const withdrawalRecordBody = (record: WithdrawalRecord): NewWithdrawal => ({
  destAddress: record.destination as NewWithdrawal['destAddress'],
  amountUsd: Number(record.amountUsdc),
  hlActionNonce: record.nonce,
  ...(record.network === 'hyperliquid' && {
    network: record.network,
    ...(record.feeQuotedUsdc !== undefined && { feeQuotedUsdc: Number(record.feeQuotedUsdc) }),
  }),
});

interface Acknowledgement {
  destAddress: string;
  amountUsdc: string;
  network?: unknown;
}

/** A success that carries no whole withdrawal says nothing: the backend may have stored none. */
export const isAcknowledgement = (answer: unknown): answer is Acknowledgement =>
  isRecord(answer) &&
  isString(answer.withdrawalId) &&
  answer.withdrawalId !== '' &&
  isString(answer.destAddress) &&
  isString(answer.amountUsdc) &&
  isString(answer.feeUsdc) &&
  isString(answer.state) &&
  answer.state !== '' &&
  isString(answer.createdAt);

export const acknowledges = (answer: Acknowledgement, record: WithdrawalRecord): boolean =>
  answer.destAddress.toLowerCase() === record.destination.toLowerCase() &&
  (answer.network === undefined || answer.network === networkOf(record)) &&
  isSameAmount(answer.amountUsdc, record.amountUsdc);
