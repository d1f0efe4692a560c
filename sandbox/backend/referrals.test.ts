/*
 * Runs the referral calls against a test sandbox: how rewards are claimed and paid, and when a
 * code is refused. The tests share one sandbox, which starts anew before each of them, and act
 * through a trader from openTrader. They move the time themselves with wait and clock.now, so the
 * payout delay and the daily limit pass without real waiting.
 */
import { afterAll, beforeEach, expect, test } from 'vitest';
import { openTestSandbox } from '../testSandbox';

const { sandbox, clock, control, openTrader, wait, startAnew } = await openTestSandbox();

afterAll(() => sandbox.close());
beforeEach(async () => {
  await startAnew();
});

test('a claim takes what can be claimed, once a day, and is paid to the main lane', async () => {
  const trader = await openTrader('trader@example.org');
  const balance = async () => {
    const { withdrawable } = await trader.read('clearinghouseState', { user: trader.address });
    return Number(withdrawable);
  };
  const referral = () => trader.ask('get', '/v1/referrals/me');
  const claim = () => trader.ask('post', '/v1/referrals/claim');
  const before = await balance();
  expect(await referral()).toMatchObject({ codeUnlocked: true, rewards: { pending: '14.25' } });

  await claim();
  expect(await referral()).toMatchObject({
    rewards: { pending: '0', available: '14.25' },
    lastClaim: { status: 'queued' },
  });
  expect(await balance()).toBe(before);
  // 25 steps of 500 ms make 12,500 ms, which is past the 10,000 ms that a claim waits for its
  // payment.
  for (let i = 0; i < 25; i++) wait(500);
  expect((await balance()) - before).toBeGreaterThan(0);
  expect(await referral()).toMatchObject({
    rewards: { pending: '0', available: '0', paid: '76.65' },
    lastClaim: { status: 'paid' },
  });

  // 50 is above the least claim of 10, so the refusal that follows can come only from the daily
  // limit.
  await control('/control/account', {
    email: trader.email,
    referral: { rewards: { pending: '50' } },
  });
  await expect(claim()).rejects.toThrow('CONFLICT');
  clock.now += 86_400_000;
  await claim();
});

test('a code is applied once, before the first trade, and is not one’s own', async () => {
  const trader = await openTrader('ann@example.org');
  const apply = (code: string) => trader.ask('post', '/v1/referrals/apply', { code });
  const { referralCode, codeUnlocked } = await trader.ask('get', '/v1/referrals/me');
  expect(codeUnlocked).toBe(false);
  await expect(apply(referralCode)).rejects.toThrow('CONFLICT');
  await apply('FRIEND7');
  // The code was sent in capitals and is kept in lower case.
  expect(await trader.ask('get', '/v1/referrals/me')).toMatchObject({ referredBy: 'friend7' });
  await expect(apply('OTHER8')).rejects.toThrow('CONFLICT');

  const late = await openTrader('trader@example.org');
  const applied = late.ask('post', '/v1/referrals/apply', { code: 'FRIEND7' });
  await expect(applied).rejects.toThrow('CONFLICT');
});
