import { expect, test } from 'vitest';
import type { LedgerUpdate } from '@/venue/history/ledger';
import { mergeAssetHistory } from './mergeAssetHistory';

const ME = '0xABCD';
const FRIEND = '0xfeed';

const merge = (delta: LedgerUpdate['delta']) =>
  mergeAssetHistory(ME, [{ time: 1, hash: '0x1', delta }]);

/** The user as the venue writes them. */
const me = ME.toLowerCase();
const sent = { type: 'send', user: me, destination: me, token: 'USDC', amount: '10', fee: '0' };
const transfer = { type: 'internalTransfer', usdc: '10', fee: '1' };

test.each<[string, LedgerUpdate['delta'], string | null, string | null]>([
  ['a deposit', { type: 'deposit', usdc: '5' }, 'Deposit 5', null],
  ['a withdrawal', { type: 'withdraw', usdc: '100', fee: '1' }, 'Withdraw -101', null],
  ['one without a fee', { type: 'withdraw', usdc: '100' }, 'Withdraw -100', null],
  [
    'margin from spot',
    { type: 'accountClassTransfer', usdc: '25', toPerp: true },
    'Transfer In (Spot) 25',
    'toFutures USDC -25',
  ],
  [
    'margin to spot, with the sign of the venue',
    { type: 'accountClassTransfer', usdc: '-25', toPerp: false },
    'Transfer Out (Spot) -25',
    'fromFutures USDC 25',
  ],
  [
    'a send from spot to perps',
    { ...sent, sourceDex: 'spot', destinationDex: '' },
    'Transfer In (Spot) 10',
    'toFutures USDC -10',
  ],
  [
    'a send from a builder dex to spot',
    { ...sent, sourceDex: 'xyz', destinationDex: 'spot' },
    null,
    'transferIn USDC 10',
  ],
  ['margin for a builder dex', { ...sent, sourceDex: '', destinationDex: 'xyz' }, null, null],
  ['its way back', { ...sent, sourceDex: 'xyz', destinationDex: '' }, null, null],
  [
    'a send to a friend',
    { ...sent, destination: FRIEND, sourceDex: '', destinationDex: '', fee: '1' },
    'Transfer Out -11',
    null,
  ],
  [
    'a first transfer to a new account',
    { ...transfer, user: me, destination: FRIEND },
    'Transfer Out -11',
    null,
  ],
  ['one that came', { ...transfer, user: FRIEND, destination: ME }, 'Transfer In 10', null],
  [
    'a withdrawal from a vault',
    { type: 'vaultWithdraw', requestedUsd: '50', commission: '1', closingCost: '0.5' },
    'Vault Withdraw 48.5',
    null,
  ],
  [
    'a coin sent',
    { type: 'spotTransfer', user: me, destination: FRIEND, token: 'HYPE', amount: '2', fee: null },
    null,
    'transferOut HYPE -2',
  ],
  [
    'coins staked',
    { type: 'cStakingTransfer', token: 'HYPE', amount: '2', isDeposit: true },
    null,
    'stakingDeposit HYPE -2',
  ],
  ['an unknown type', { type: 'perpDexFee', usdc: '-3.2' }, 'perpDexFee -3.2', null],
  ['one without an amount', { type: 'perpDexFee' }, null, null],
])('%s', (_what, delta, perps, spot) => {
  const { rows, spotRows, refused, spotRefused } = merge(delta);
  expect([refused, spotRefused]).toEqual([0, 0]);
  expect(rows.map(({ label, amount }) => `${label} ${amount}`)).toEqual(perps ? [perps] : []);
  expect(spotRows.map(({ kind, token, amount }) => `${kind} ${token} ${amount}`)).toEqual(
    spot ? [spot] : [],
  );
});

test.each<[string, LedgerUpdate['delta'], [number, number]]>([
  ['a fee of null', { type: 'withdraw', usdc: '5', fee: null }, [1, 0]],
  ['an amount with an exponent', { type: 'spotGenesis', amount: '1e3' }, [0, 1]],
  ['a send without its ends', { type: 'send', amount: '5' }, [1, 1]],
  [
    'a coin in the perpetual account',
    { ...sent, token: 'HYPE', sourceDex: 'spot', destinationDex: '' },
    [1, 0],
  ],
])('%s is refused where it counts', (_what, delta, counts) => {
  const { rows, refused, spotRefused } = merge(delta);
  expect(rows).toEqual([]);
  expect([refused, spotRefused]).toEqual(counts);
});

test.each([
  ['', 'Transfer Out -11', null],
  ['spot', null, 1],
])('what opens a new account is a fee of the transfer from "%s"', (sourceDex, perps, spotFee) => {
  const delta = { ...sent, destination: FRIEND, sourceDex, destinationDex: '' };
  const gas = { type: 'accountActivationGas', token: 'USDC', amount: '1' };
  const both = [gas, delta].map((each) => ({ time: 1, hash: '0x1', delta: each }));
  const { rows, spotRows } = mergeAssetHistory(ME, both);
  expect(rows.map(({ label, amount }) => `${label} ${amount}`)).toEqual(perps ? [perps] : []);
  expect(spotRows.map(({ fee }) => fee)).toEqual(spotFee ? [spotFee] : []);
});
