import { expect, onTestFinished, test } from 'vitest';
import { startSandbox } from '../../sandbox/start';
import { TestWorld } from '../world';
import { Device } from './device';
import { startPhone } from './startPhone';

const EMAIL = 'ann@example.org';
const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';

test('a phone buys, closes its position after a restart, and withdraws', async () => {
  const device = new Device();
  const sandbox = await startSandbox({ isTicking: false, now: () => device.now });
  onTestFinished(sandbox.close);
  const world = new TestWorld(sandbox, EMAIL);
  const openApp = () => startPhone('dist/android-sandbox-plain', { device, sandbox });
  // The question would lie over what is tapped next.
  device.records.set('vorlo.pushAsk.order.v1', 'asked');

  const first = openApp();
  await first.tap('Continue with email');
  await first.type('Email address', EMAIL);
  await first.tap('Continue with email');
  await first.type('Verification code', '123456');
  await first.tap('Trade');
  await first.type('Amount', '60');
  await first.tap('Buy/Long');
  await first.sees('Positions (1)');

  const second = openApp();
  await second.tap('Trade');
  await second.tap('Close BTCUSDC');
  await second.tap('Confirm');
  await second.sees('Position closed');
  expect(world.trades('BTC')).toMatchObject([
    { dir: 'Open Long', sz: '0.00061' },
    { dir: 'Close Long', sz: '0.00061' },
  ]);

  await second.tap('Assets');
  await second.tap('Withdraw');
  await second.type('Address', FRIEND);
  await second.tap('Select Network');
  await second.tap('Arbitrum One');
  await second.tap('Next');
  await second.type('Amount', '40');
  await second.tap('Withdraw');
  await second.activate('Confirm');
  await second.tap('Continue');
  await second.sees('Withdrawal Details');
  expect(device.unlocks).toEqual([expect.stringContaining('Withdraw 40 USDC')]);
  expect(world.withdrawals()).toMatchObject({
    left: [{ delta: { usdc: '39', fee: '1' } }],
    booked: [{ destAddress: FRIEND, amountUsdc: '40' }],
  });

  expect([...first.errors, ...second.errors]).toEqual([]);
});
