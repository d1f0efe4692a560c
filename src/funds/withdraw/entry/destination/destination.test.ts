import { expect, test } from 'vitest';
import { checkDestination, sendOffer, type Destination } from './destination';

const WALLET = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed';
const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';
const USDC = '0x75faf114eafb1BDbe2F0316DF893fd58CE46AA4d';

const check = (destination: Destination, isSendOffered: boolean | null = true) =>
  checkDestination(destination, { wallet: WALLET, isWalletSwept: true, isSendOffered });

test.each<[string, Destination, boolean | null, object]>([
  ['nothing', { address: '', network: 'arbitrum' }, true, { problem: null, isGood: false }],
  ['only spaces', { address: ' ', network: null }, true, { problem: 'withdraw.invalidAddress' }],
  [
    'spaces around it',
    { address: ` ${FRIEND}\n`, network: 'arbitrum' },
    false,
    { address: FRIEND, problem: null, warning: null, isGood: true },
  ],
  [
    'no network',
    { address: FRIEND, network: null },
    true,
    { problem: null, lacksNetwork: true, isGood: false },
  ],
  [
    'the contract of USDC',
    { address: USDC, network: 'arbitrum' },
    true,
    { problem: 'withdraw.tokenContract', isGood: false },
  ],
  [
    'the own account',
    { address: WALLET.toLowerCase(), network: 'hyperliquid' },
    true,
    { problem: 'withdraw.hlSelfSend', isGood: false },
  ],
  [
    'the own wallet on Arbitrum',
    { address: WALLET, network: 'arbitrum' },
    true,
    { problem: null, warning: 'withdraw.ownWalletSwept', isGood: true },
  ],
  [
    'an account while sends are off',
    { address: FRIEND, network: 'hyperliquid' },
    false,
    { lacksNetwork: true, isGood: false },
  ],
  [
    'an account before the backend has answered',
    { address: FRIEND, network: 'hyperliquid' },
    null,
    { lacksNetwork: false, isGood: false },
  ],
])('%s', (_, destination, isSendOffered, checked) => {
  expect(check(destination, isSendOffered)).toMatchObject(checked);
});

test('nobody takes back what reaches a wallet of another app', () => {
  const surroundings = { wallet: WALLET, isWalletSwept: false, isSendOffered: true };
  const own = { address: WALLET, network: 'arbitrum' } as const;
  expect(checkDestination(own, surroundings)).toMatchObject({ warning: null, isGood: true });
});

const body = (hlTransfersEnabled: boolean) => ({ caughtUp: true, hlTransfersEnabled });

test.each([
  ['an answer', { hlTransfersEnabled: true, railBody: body(true) }, true],
  ["another page's answer", { hlTransfersEnabled: false, railBody: body(true) }, null],
  ['no answer yet', { hlTransfersEnabled: false }, null],
  ['a refusal', { hlTransfersEnabled: false, railBody: body(false) }, false],
  ['a failed read', { hlTransfersEnabled: false, readFailure: { status: 503 } }, false],
])('by %s, sends are offered: %s', (_, rail, offered) => {
  expect(sendOffer(rail as Parameters<typeof sendOffer>[0])).toBe(offered);
});
