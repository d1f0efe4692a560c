import { describe, expect, test } from 'vitest';
import { failing, lateAnswer, openFakeAccount } from '../../testing/fakeAccount';
import { NOON, pass, stopClock } from '../../testing/fakeTime';

const USER = '0xAbC';

stopClock();

test.each([
  ['default', 'standard'],
  ['disabled', 'standard'],
  ['unifiedAccount', 'unified'],
  ['portfolioMargin', 'portfolio'],
])('the venue’s "%s" is %s', async (sent, mode) => {
  const { account } = openFakeAccount({ userAbstraction: sent });
  expect(await account.fetchAccountMode(USER)).toBe(mode);
  expect(await account.fetchAccountModeRaw(USER)).toBe(sent);
});

test('a kind of account that is newer than the app can trade', async () => {
  const { account, answers } = openFakeAccount({ userAbstraction: 'toString' });
  expect(await account.fetchAccountMode(USER)).toBe('new');
  await expect(account.fetchAccountModeRaw(USER)).rejects.toThrow('unrecognized answer');
  answers.userAbstraction = { mode: 'default' };
  await expect(account.fetchAccountMode(USER)).rejects.toThrow(
    'userAbstraction: unrecognized answer',
  );
});

describe('after a known mode could not be read again', () => {
  test('figures keep it, and who moves money has to ask', async () => {
    const { account, answers, asks } = openFakeAccount({ userAbstraction: 'unifiedAccount' });
    await account.refreshAccountMode(USER);
    answers.userAbstraction = failing();
    await account.refreshAccountMode('0xabc');
    expect(account.accountModeSnapshot(USER)).toMatchObject({
      mode: 'unified',
      stale: true,
      at: NOON,
    });
    expect(account.peekAccountMode(USER, Infinity)).toBeNull();
    await expect(account.resolveAccountMode(USER)).rejects.toThrow('userAbstraction 500');
    answers.userAbstraction = 'default';
    expect(await account.resolveAccountMode(USER)).toBe('standard');
    expect(account.accountModeSnapshot(USER)).toMatchObject({ mode: 'standard', stale: false });
    expect(asks('userAbstraction')).toBe(4);
  });
});

test('a mode is good to move money by for 15 seconds', async () => {
  const { account, asks } = openFakeAccount();
  await account.resolveAccountMode(USER);
  await pass(15_000);
  await account.resolveAccountMode(USER);
  expect(asks('userAbstraction')).toBe(1);
  await pass(1);
  await account.resolveAccountMode(USER);
  expect(asks('userAbstraction')).toBe(2);
});

test('all who ask at once share one read, and listeners see what it gave', async () => {
  const late = lateAnswer();
  const { account, asks } = openFakeAccount({ userAbstraction: late.answer });
  const seen: string[] = [];
  account.subscribeAccountModes(() => seen.push(account.accountModeSnapshot(USER).mode));
  const all = Promise.all([
    account.resolveAccountMode(USER),
    account.refreshAccountMode(USER),
    account.refreshAccountMode('0xABC'),
    account.resolveAccountMode(USER),
  ]);
  late.give('default');
  expect(await all).toEqual(['standard', undefined, undefined, 'standard']);
  expect(asks('userAbstraction')).toBe(1);
  expect(seen).toEqual(['standard']);
});

test('after a change of the mode, what was out before it is not taken for the new one', async () => {
  const late = lateAnswer();
  const { account, answers } = openFakeAccount({ userAbstraction: late.answer });
  void account.readAccountMode(USER, true);
  await pass(1000);
  answers.userAbstraction = 'unifiedAccount';
  const refreshed = account.refreshAccountMode(USER);
  late.give('default');
  await refreshed;
  expect(account.peekAccountMode(USER, 0)).toBe('unified');
});

test('a burst tries three times, and ends when it is told to', async () => {
  const { account, answers, asks } = openFakeAccount({ userAbstraction: failing() });
  account.accountModeBurst(USER, false);
  await pass(4999);
  expect(asks('userAbstraction')).toBe(1);
  await pass(60_000);
  expect(asks('userAbstraction')).toBe(3);
  const stop = account.accountModeBurst(USER, false);
  await pass(1000);
  stop();
  await pass(60_000);
  expect(asks('userAbstraction')).toBe(4);
  answers.userAbstraction = 'default';
  account.accountModeBurst(USER, true);
  await pass(60_000);
  expect(asks('userAbstraction')).toBe(5);
});
