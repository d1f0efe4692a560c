import { describe, expect, test } from 'vitest';
import { sentBalance, sentClearinghouse, sentPosition } from '../testing/accountAnswers';
import { failing, lateAnswer, openFakeAccount } from '../testing/fakeAccount';
import { pass, stopClock } from '../testing/fakeTime';

const USER = '0xAbC';

stopClock();

describe('the figures of the last read', () => {
  test('serve for as long as the caller takes them', async () => {
    const { account } = openFakeAccount();
    await account.fetchDexAccount(USER, '');
    expect(account.peekDexAccounts(USER, ['', 'xyz'], 15_000)).toBeNull();
    await account.fetchDexAccountWithPosition(USER, 'xyz', 'xyz:TSLA');
    await pass(15_000);
    const accounts = account.peekDexAccounts('0xabc', ['xyz', ''], 15_000);
    expect(accounts?.map(({ dex }) => dex)).toEqual(['xyz', '']);
    await pass(1);
    expect(account.peekDexAccounts(USER, [''], 15_000)).toBeNull();
  });

  test('are forgotten after a change, also those still on their way', async () => {
    const late = lateAnswer();
    const { account } = openFakeAccount({ clearinghouseState: late.answer });
    const read = account.fetchDexAccount(USER, '');
    account.dropDexAccountSnapshot(USER, '');
    late.give(sentClearinghouse());
    await read;
    expect(account.peekDexAccounts(USER, [''], 15_000)).toBeNull();
  });
});

test('a read names its dex and gives the address as the user wrote it', async () => {
  const position = sentPosition({ coin: 'xyz:TSLA', leverage: { type: 'isolated', value: 5 } });
  const { account, answers, asked } = openFakeAccount({
    clearinghouseState: sentClearinghouse([position]),
  });
  expect(await account.fetchIsolatedMargin(USER, 'xyz:TSLA')).toMatchObject({ marginUsed: 2500 });
  expect(asked).toEqual([{ type: 'clearinghouseState', user: USER, dex: 'xyz' }]);
  answers.clearinghouseState = failing(502);
  await expect(account.fetchDexState(USER, '')).rejects.toThrow('clearinghouseState(main) 502');
  expect(asked[1]).toEqual({ type: 'clearinghouseState', user: USER });
});

describe('the most that may be withdrawn', () => {
  const isolated = sentPosition({ leverage: { type: 'isolated', value: 5 }, marginUsed: '15' });
  const answers = {
    clearinghouseState: ({ dex }: { dex?: string }) => sentClearinghouse(dex ? [isolated] : []),
    spotClearinghouseState: { balances: [sentBalance({ total: '100', hold: '10' })] },
  };

  test.each([
    ['default', 700],
    ['unifiedAccount', 75],
    // Newer than the app: the venue has to judge, or the money would be locked in.
    ['dexAbstraction', null],
  ])('of an account in mode "%s" is %s', async (userAbstraction, ceiling) => {
    const { account } = openFakeAccount({ ...answers, userAbstraction });
    expect(await account.fetchWithdrawCeiling(USER, ['xyz'])).toBe(ceiling);
  });

  test.each([
    [{ userAbstraction: 'portfolioMargin' }, 'portfolioMargin: withdrawable not derivable'],
    [{ userAbstraction: failing() }, 'userAbstraction 500'],
    [
      {
        userAbstraction: 'unifiedAccount',
        clearinghouseState: sentClearinghouse([sentPosition({ leverage: null as never })]),
      },
      'clearinghouseState(main): isolated margin unreadable',
    ],
  ])('is not guessed (%#)', async (changes, message) => {
    const { account } = openFakeAccount({ ...answers, ...changes });
    await expect(account.fetchWithdrawCeiling(USER, ['xyz'])).rejects.toThrow(message);
  });
});
