import { beforeEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { advanceIntentSession } from '@/core/intentSession';
import { WITHDRAW_SIGNATURE_TIMEOUT_MS } from '@/core/timers/signatureDeadline';
import { PERMIT_CHAIN } from '@/signing/documents/depositPermit';
import { buildPermitTypedData } from '@/signing/documents/typedDocuments';
import { signPendingSweepOutcome } from './signPendingSweep';
import { registerSweepSigner, requestSweepSign } from './sweepSigner';

vi.mock('@/settings/posture', async (original) => {
  const posture = await original<typeof import('@/settings/posture')>();
  return { ...posture, POSTURE: { ...posture.POSTURE, executionAllowed: true } };
});

const OWNER = `0x${'a1'.repeat(20)}`;
const SIGNATURE = { r: '0x1', s: '0x2', v: 27 } as const;
const NOW = Date.UTC(2026, 4, 1, 12);
const { chainId, usdc, bridge2 } = PERMIT_CHAIN.testnet;

const wallet = vi.fn(async (_document: object) => SIGNATURE);
const submit = vi.spyOn(api, 'POST');
const complain = vi.spyOn(console, 'error');
let permits = 0;

function offer({ runsMs = 3_600_000, spender = bridge2 as string, value = '5500000' } = {}) {
  const typedData = buildPermitTypedData({
    chainId,
    usdc,
    name: 'USDC',
    version: '2',
    owner: OWNER,
    spender,
    value,
    nonce: '0',
    deadline: String((NOW + runsMs) / 1000),
  });
  const depositId = `deposit-${++permits}`;
  vi.spyOn(api, 'GET').mockImplementation(async () => ({
    data: { depositId, typedData },
    response: new Response(null, { headers: { Date: new Date(NOW).toUTCString() } }),
  }));
  return typedData;
}

const sign = () => signPendingSweepOutcome(wallet, OWNER);

beforeEach(() => {
  vi.useFakeTimers({ now: NOW });
  complain.mockReset();
  wallet.mockClear();
  submit.mockReset().mockResolvedValue({ data: {}, response: new Response() });
});

test('a permit is signed once, and only counts once the backend has taken it', async () => {
  const document = offer();
  submit.mockResolvedValueOnce({ error: {}, response: new Response() } as never);
  expect(await sign()).toBe('failed');
  expect(await sign()).toBe('signed');
  expect(await sign()).toBe('already');
  expect(wallet).toHaveBeenCalledTimes(2);
  expect(wallet.mock.calls[0]![0]).toBe(document);
});

test.each([
  ['another spender', { spender: OWNER }],
  ['less than the bridge credits', { value: '4999999' }],
  ['more than a day', { runsMs: 25 * 3_600_000 }],
])('a permit for %s never reaches the wallet', async (_what, fields) => {
  offer(fields);
  expect([await sign(), await sign()]).toEqual(['refused', 'refused']);
  expect(wallet).not.toHaveBeenCalled();
  expect(complain).toHaveBeenCalledTimes(1);
});

test.each([
  ['two seconds slow', -2000, 24 * 3_600_000],
  ['an hour fast', 3_600_000, 1_800_000],
])('a phone that is %s signs all the same', async (_clock, byMs, runsMs) => {
  offer({ runsMs });
  vi.setSystemTime(NOW + byMs);
  expect(await sign()).toBe('signed');
});

test('nothing is submitted for somebody who has signed out, nor by a wallet that is late', async () => {
  offer();
  wallet.mockImplementationOnce(async () => {
    advanceIntentSession();
    return SIGNATURE;
  });
  expect(await sign()).toBe('none');

  let answer = (_signature: typeof SIGNATURE) => {};
  wallet.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const waiting = sign();
  await vi.advanceTimersByTimeAsync(WITHDRAW_SIGNATURE_TIMEOUT_MS);
  expect(await waiting).toBe('failed');
  answer(SIGNATURE);
  await vi.advanceTimersByTimeAsync(1000);
  expect(submit).not.toHaveBeenCalled();
});

test('pages that ask at the same time share one signature', async () => {
  expect(await requestSweepSign()).toBe('none');
  const run = vi.fn(async () => 'signed' as const);
  registerSweepSigner(run);
  expect(await Promise.all([requestSweepSign(), requestSweepSign()])).toEqual(['signed', 'signed']);
  expect(run).toHaveBeenCalledTimes(1);

  registerSweepSigner(() => {
    throw new Error('no wallet');
  });
  expect(await requestSweepSign()).toBe('failed');
});
