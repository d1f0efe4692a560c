import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { confirmIdentity } from '@/auth/identity/confirmIdentity';
import { advanceIntentSession } from '@/core/intentSession';
import { CorruptIntentRecordError } from '@/execution/posting/venueErrors';
import { orderOwner } from '@/execution/session/orderOwner';
import { isKnownWithdrawalDest } from '@/funds/withdraw/sending/confirm/isKnownWithdrawalDest';
import { answerDialog, dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import { fetchUsdcSpotToken, fetchWithdrawCeiling, resolveAccountMode } from '@/venue/userAccount';
import { hydratePendingWithdrawal, submitWithdrawal } from '../submission/withdrawals';
import {
  confirmWithdrawal,
  findOpenWithdrawal,
  type Confirmation,
  type LiveAccount,
} from './confirmWithdrawal';

vi.mock('@/auth/identity/confirmIdentity', () => ({ confirmIdentity: vi.fn() }));
vi.mock('@/execution/posting/readVenueClock', () => ({ readVenueClock: async () => {} }));
vi.mock('@/funds/withdraw/sending/confirm/isKnownWithdrawalDest', () => ({
  isKnownWithdrawalDest: vi.fn(),
}));
vi.mock('@/venue/userAccount', () => ({
  fetchUsdcSpotToken: vi.fn(),
  fetchWithdrawCeiling: vi.fn(),
  resolveAccountMode: vi.fn(),
}));
vi.mock('../submission/withdrawals', () => ({
  getPendingWithdrawal: () => null,
  hydratePendingWithdrawal: vi.fn(),
  submitWithdrawal: vi.fn(),
}));

const WALLET = `0x${'aa'.repeat(20)}`;
const FRIEND = `0x${'Fe'.repeat(20)}`;
const arbitrum = { destination: FRIEND, amountUsdc: '40', network: 'arbitrum' } as const;
const send = { ...arbitrum, network: 'hyperliquid' } as const;
const QUOTE = {
  ...{ feeUsdc: '1', isSanctioned: false, userExists: true, userHasSentTx: true },
  readAt: 1,
};

beforeEach(() => {
  vi.mocked(submitWithdrawal).mockReset().mockResolvedValue({ ok: true });
  vi.mocked(confirmIdentity).mockReset().mockResolvedValue(true);
  vi.mocked(isKnownWithdrawalDest).mockReset().mockResolvedValue(true);
  vi.mocked(fetchWithdrawCeiling).mockReset().mockRejectedValue(new Error('offline'));
  vi.mocked(resolveAccountMode).mockReset().mockResolvedValue('unified');
  vi.mocked(fetchUsdcSpotToken).mockReset().mockResolvedValue('USDC:0x1');
});
afterEach(dismissAllDialogs);

const confirm = (
  terms: Parameters<typeof confirmWithdrawal>[0] = arbitrum,
  account: Partial<LiveAccount> = {},
  quote: Confirmation['quote'] = async () => QUOTE,
) =>
  confirmWithdrawal(terms, {
    account: {
      owner: orderOwner({ current: { wallet: WALLET, subject: 'ann' } }),
      ...{ model: 'standard', ceiling: 41, dexes: [] },
      ...account,
    },
    sign: async () => ({}) as never,
    quote,
    whileChecking: (read) => read,
  });
const sent = () => vi.mocked(submitWithdrawal).mock.calls.map(([order]) => order);

test.each([
  [arbitrum, 'standard', {}],
  [arbitrum, 'unified', {}],
  [send, 'standard', { feeQuotedUsdc: '1' }],
  [send, 'unified', { feeQuotedUsdc: '1', usdcToken: 'USDC:0x1' }],
  [send, 'unknown', { feeQuotedUsdc: '1', usdcToken: 'USDC:0x1' }],
] as const)('$network from an account that is %s', async (terms, model, more) => {
  expect(await confirm(terms, { model })).toEqual({ ok: true });
  expect(sent()).toEqual([{ ...terms, ...more }]);
});

test.each<[string, () => Promise<unknown>, string]>([
  ['an amount that is too small', () => confirm({ ...arbitrum, amountUsdc: '9' }), 'reviewInvalid'],
  ['more than there is', () => confirm(arbitrum, { ceiling: 39.99 }), 'amountExceedsBalance'],
  ['a balance that is unread', () => confirm(arbitrum, { ceiling: null }), 'balanceReadFailed'],
  [
    'dexes of a unified account that nobody knows',
    () => confirm(arbitrum, { ceiling: null, dexes: null }),
    'balanceReadFailed',
  ],
  [
    'portfolio margin',
    () => confirm(arbitrum, { ceiling: null, model: 'portfolio' }),
    'portfolioMarginUnsupported',
  ],
  [
    'the own address',
    () => confirm({ ...send, destination: WALLET.toUpperCase().replace('X', 'x') }),
    'hlSelfSend',
  ],
  [
    'a fee that is unread',
    () => confirm(send, {}, () => Promise.reject(new Error('offline'))),
    'hlFeeUnverified',
  ],
  [
    'an address that the venue refuses',
    () => confirm(send, {}, async () => ({ ...QUOTE, isSanctioned: true })),
    'hlSanctioned',
  ],
  [
    'more than there is, without a fee',
    () => confirm(send, { ceiling: 39 }, async () => ({ ...QUOTE, feeUsdc: '0' })),
    'amountExceedsBalance',
  ],
  ['a fee that does not fit', () => confirm(send, { ceiling: 40 }), 'hlAmountPlusFeeExceeds'],
  [
    'a token that is unread',
    () => {
      vi.mocked(fetchUsdcSpotToken).mockRejectedValue(new Error('offline'));
      return confirm(send, { model: 'unified' });
    },
    'unifiedTokenUnread',
  ],
  [
    'a backend that is silent',
    () => {
      vi.mocked(isKnownWithdrawalDest).mockRejectedValue(new Error('offline'));
      return confirm();
    },
    'balanceReadFailed',
  ],
])('%s ends it before anybody is asked', async (_, attempt, code) => {
  await expect(attempt()).rejects.toMatchObject({ code: expect.stringMatching(`\\.${code}$`) });
  expect(confirmIdentity).not.toHaveBeenCalled();
  expect(sent()).toEqual([]);
});

test('where only the venue knows how much may leave, it is asked for all of it', async () => {
  vi.mocked(resolveAccountMode).mockResolvedValue('new');
  vi.mocked(fetchWithdrawCeiling).mockResolvedValue(null);
  const account = { model: 'new', ceiling: null } as const;
  expect(await confirm(arbitrum, account)).toEqual({ ok: true });
  expect(await confirm(send, account)).toEqual({ ok: true });
  expect(sent()).toEqual([arbitrum, { ...send, feeQuotedUsdc: '1' }]);
});

test('a standard account needs no list of dexes', async () => {
  vi.mocked(resolveAccountMode).mockResolvedValue('standard');
  vi.mocked(fetchWithdrawCeiling).mockResolvedValue(41);
  expect(await confirm(arbitrum, { model: 'unknown', ceiling: null, dexes: null })).toEqual({
    ok: true,
  });
});

test.each([
  [new Error('SQLITE_FULL'), { code: 'withdraw.failedNothingSent' }],
  [new CorruptIntentRecordError('withdrawal'), { name: 'CorruptIntentRecordError' }],
])('a device that fails with "%s" leaves words that a person can read', async (failure, told) => {
  vi.mocked(hydratePendingWithdrawal).mockRejectedValue(failure);
  const owner = orderOwner({ current: { wallet: WALLET, subject: 'ann' } });
  await expect(findOpenWithdrawal(owner)).rejects.toMatchObject(told);
});

async function openDialog() {
  await expect.poll(() => dialogStore.getState().open).toHaveLength(1);
  return dialogStore.getState().open[0]!.id;
}

test.each([
  ['cancel', true, 0, 0],
  ['continue', false, 1, 0],
  ['continue', true, 1, 1],
])('a new address: %s, and the identity is proven: %s', async (key, isOwner, asked, left) => {
  vi.mocked(isKnownWithdrawalDest).mockResolvedValue(false);
  vi.mocked(confirmIdentity).mockResolvedValue(isOwner);
  const outcome = confirm();
  answerDialog(await openDialog(), key);
  expect(await outcome).toEqual(left ? { ok: true } : null);
  expect(confirmIdentity).toHaveBeenCalledTimes(asked);
  expect(sent()).toHaveLength(left);
});

test('nobody goes on with what somebody else has begun', async () => {
  vi.mocked(confirmIdentity).mockImplementation(async () => {
    advanceIntentSession();
    return true;
  });
  await expect(confirm()).rejects.toMatchObject({ name: 'IntentSessionChangedError' });
  expect(sent()).toEqual([]);
});

test('a question that is answered after the next slide sends nothing', async () => {
  let answerLate = (_: boolean) => {};
  vi.mocked(confirmIdentity).mockReturnValueOnce(new Promise((answer) => (answerLate = answer)));
  const first = confirm();
  await expect.poll(() => confirmIdentity).toHaveBeenCalledOnce();
  expect(await confirm()).toEqual({ ok: true });
  answerLate(true);
  expect(await first, 'no word of a failure').toBeNull();
  expect(sent()).toHaveLength(1);
});
