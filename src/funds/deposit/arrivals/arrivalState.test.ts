import type { DepositArrival } from '@contract/backend';
import { expect, test } from 'vitest';
import {
  arrivalBodyLine,
  arrivalNeedsDeviceSignature,
  arrivalStateKey,
  arrivalStateTone,
  type SignPhase,
} from './arrivalState';
import { depositOnTheWay, depositOnTheWayNeedsMinimum } from './depositOnTheWay';

const seen = (fields: Partial<DepositArrival>): DepositArrival => ({
  txHash: '0x1',
  detectedAt: '2026-05-01T10:00:00Z',
  amountUsdc: '10',
  state: 'detected',
  awaitingSignature: false,
  awaitingMin: false,
  atPreviousWallet: false,
  ...fields,
});
const awaits = { awaitingSignature: true };
const SIGNER = { recoverySigner: true };

test.each<[Partial<DepositArrival>, SignPhase, key: string, tone: string]>([
  [{ state: 'credited', atPreviousWallet: true }, null, 'stateCredited', 'positive'],
  [{ awaitingMin: true }, null, 'stateAwaitingMin', 'pending'],
  [{ state: 'stuck' }, 'signing', 'stateStuck', 'negative'],
  [{ state: 'sweeping' }, 'failed', 'stateSweeping', 'pending'],
  [awaits, null, 'stateApproveInApp', 'pending'],
  [{ ...awaits, awaitingMin: true }, 'failed', 'stateApproveRetry', 'action'],
  [{ ...awaits, state: 'stuck' }, 'refused', 'stateStuck', 'negative'],
  [{ atPreviousWallet: true }, null, 'previousWalletRow', 'pending'],
  [{ state: 'stranded', recovery: {} }, null, 'previousWalletStranded', 'pending'],
  [{ recovery: { state: 'landed' } }, null, 'previousWalletLandedRow', 'positive'],
  [{ recovery: { signerIsCurrent: true } }, null, 'stateCredited', 'positive'],
  [{ recovery: {} }, null, 'previousWalletRow', 'pending'],
])('%j while signing is %s reads %s, %s', (fields, phase, key, tone) => {
  expect(arrivalStateKey(seen(fields), phase)).toBe(`deposit.${key}`);
  expect(arrivalStateTone(seen(fields), phase)).toBe(tone);
});

test('who can move money from a previous wallet is asked to', () => {
  const moving = seen({ recovery: { state: 'on-venue' } });
  const again = seen({ recovery: { state: 'on-venue', retryConsentRequired: true } });
  expect(arrivalStateKey(moving, null, SIGNER)).toBe('deposit.previousWalletOnVenueRow');
  expect(arrivalStateKey(again, null, SIGNER)).toBe('deposit.previousWalletRetryRow');
  expect(arrivalStateTone(again, null, SIGNER)).toBe('action');
});

test('only money at the present wallet is signed for', () => {
  expect(arrivalNeedsDeviceSignature(seen(awaits))).toBe(true);
  for (const fields of [{ atPreviousWallet: true }, { recovery: {} }, { state: 'credited' }]) {
    expect(arrivalNeedsDeviceSignature(seen({ ...awaits, ...fields }))).toBe(false);
  }
});

test('a recovery is explained where a word is too little', () => {
  const line = (recovery: DepositArrival['recovery'], state = 'detected') =>
    arrivalBodyLine(seen({ recovery, state }));
  const landed = { state: 'landed', landedAmountUsdc: '8', amountUsdc: '10', feeUsdc: '1' };
  expect(line({ state: 'sending' })?.key).toBe('deposit.previousWalletSendPendingBody');
  expect(line({ state: 'sending' }, 'stranded')).toBeNull();
  expect(line({ state: 'sending', sourceHash: '0x2' })).toBeNull();
  expect(line({ ...landed, unmovedUsdc: '0.00' })).toBeNull();
  expect(line({ ...landed, unmovedUsdc: '1' })).toMatchObject({
    values: { moved: '8', credited: '10', fee: '1' },
  });
});

const waits = (amountUsdc: string) => seen({ amountUsdc, awaitingMin: true });
const comes = (amountUsdc: string) => seen({ amountUsdc, ...awaits });
const arriving = (usdc: number) => ({ kind: 'arriving', usdc });

test.each([
  ['the sum is cut, not rounded', [comes('3.456789'), comes('2.000001')], '5', arriving(5.45)],
  ['what arrives hides what waits', [comes('1'), waits('3')], '5', arriving(1)],
  ['enough has come together', [waits('3.5')], '3', arriving(3.5)],
  ['without a minimum nothing is missing', [waits('3.5')], undefined, null],
  ['less than a cent', [waits('0.004')], '5', null],
  ['one amount that cannot be read', [comes('1e3'), comes('5')], '5', null],
  ['what is over', [seen({ state: 'credited' }), seen({ atPreviousWallet: true })], '5', null],
])('on the way: %s', (_case, arrivals, minimum, sum) => {
  expect(depositOnTheWay(arrivals, minimum)).toEqual(sum);
});

test('only what waits for the wallet’s owner is called theirs to approve', () => {
  const sweeping = seen({ amountUsdc: '50', state: 'sweeping' });
  expect(depositOnTheWay([sweeping, comes('100')], '5', 'ask')).toEqual({
    kind: 'toApprove',
    usdc: 100,
  });
  expect(depositOnTheWay([sweeping], '5', 'ask')).toEqual(arriving(50));
});

test('what is missing to the minimum is never too little', () => {
  expect(depositOnTheWay([waits('2'), waits('1.501')], ' 5 ')).toEqual({
    kind: 'belowMinimum',
    usdc: 3.5,
    missingUsdc: 1.5,
    minUsdc: '5',
  });
  expect(depositOnTheWayNeedsMinimum([waits('2')])).toBe(true);
  expect(depositOnTheWayNeedsMinimum([waits('2'), comes('1')])).toBe(false);
});
