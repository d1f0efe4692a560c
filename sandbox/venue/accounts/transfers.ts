/*
 * Moves USDC between the pockets of one account, to other accounts and out of the venue. Each
 * action runs through its checks first and returns a text on refusal, so a refused action has
 * changed nothing. Then the money moves, the ledger rows are written, and a send to somebody else
 * or a withdrawal is also noted as a payment. A send to an unknown address opens an account there
 * and charges the sender for it.
 */
import type { Addr } from '@contract/notation';
import type {
  LedgerDelta,
  SendAssetAction,
  UsdClassTransferAction,
  UsdSendAction,
  WithdrawAction,
} from '@contract/venue';
import { fixed, fmtFixed, ONE, type Fixed } from '../world/decimal';
import { USDC_IN_TRANSFERS } from '../world/listings';
import { isDex } from '../world/markets';
import type { Account, Payment } from '../world/records';
import { createAccount, remember, type World } from '../world/world';
import { writeLedger } from './ledger';
import { withdrawable } from './margin';
import { bring, isUnified, marginPocket, move, settle, SPOT } from './money';

/**
 * Both fees are 1 USDC, but this one is taken out of the amount withdrawn, while the activation
 * fee comes on top of the amount sent.
 */
const WITHDRAWAL_FEE = ONE;
const ACTIVATION_FEE = ONE;
const PAYMENTS_KEPT = 1_000;

const INSUFFICIENT = 'Insufficient balance for withdrawal.';

/** All of these answer null when the money has moved, else why it has not. */
export function transferBetweenClasses(
  world: World,
  account: Account,
  action: UsdClassTransferAction,
  hash: string,
): string | null {
  // The lanes of a unified account have been merged into one balance, so there are no two classes
  // to move between.
  if (isUnified(account)) return 'Action disabled when unified account is active.';
  const amount = fixed(action.amount);
  const [from, to] = action.toPerp ? [SPOT, ''] : ['', SPOT];
  if (!isPayable(world, account, from, amount)) return INSUFFICIENT;
  move({ account, pocket: from }, { account, pocket: to }, amount);
  const { toPerp } = action;
  writeLedger(world, account, hash, {
    type: 'accountClassTransfer',
    usdc: fmtFixed(amount),
    toPerp,
  });
  return null;
}

export function sendAsset(
  world: World,
  account: Account,
  action: SendAssetAction,
  hash: string,
): string | null {
  const { sourceDex, destinationDex, token, nonce } = action;
  // Accounts are looked up by lower-case address, and `openReceiver` uses the text as it gets it,
  // so this has to happen first.
  const destination = action.destination.toLowerCase();
  if (token !== USDC_IN_TRANSFERS) return 'Only USDC can be sent here.';
  if (!isPocket(world, sourceDex) || !isPocket(world, destinationDex)) return 'Invalid dex.';
  // The same address is fine when the dexes differ: that moves money between two pockets of one
  // account.
  if (destination === account.address && sourceDex === destinationDex) {
    return 'Cannot self-transfer.';
  }
  const amount = fixed(action.amount);
  // Has to be read before `openReceiver`, because once the account exists the fee is 0.
  const charge = activationFee(world, destination);
  // The charge has to fit as well: sending 10 to a new address takes 11.
  if (!isPayable(world, account, sourceDex, amount, charge)) return INSUFFICIENT;

  // Comes after the last check, so that a refused send leaves no empty account behind.
  const receiver = openReceiver(world, destination);
  pay(world, account, sourceDex, charge);
  move(
    { account, pocket: sourceDex },
    { account: receiver, pocket: receivingPocket(receiver, destinationDex) },
    amount,
  );
  const delta: LedgerDelta = {
    type: 'send',
    user: account.address,
    destination,
    sourceDex,
    destinationDex,
    token: 'USDC',
    amount: fmtFixed(amount),
    fee: '0',
    feeToken: 'USDC',
    nonce,
  };
  // The activation charge gets a ledger row of its own, which is why `fee` in the send row stays
  // `0`. `sendUsd` puts the same charge into its `fee` instead.
  if (charge > 0n) {
    const gas = { type: 'accountActivationGas', token: 'USDC', amount: fmtFixed(charge) } as const;
    writeLedger(world, account, hash, gas);
  }
  writeLedger(world, account, hash, delta);
  // Between pockets of one account a single row is enough, and nobody has been paid. The payment
  // keeps the destination as it was written in the action, not in lower case.
  if (receiver !== account) {
    writeLedger(world, receiver, hash, delta);
    notePayment(world, account, hash, { nonce, destination: action.destination, amount, charge });
  }
  return null;
}

export function sendUsd(
  world: World,
  account: Account,
  action: UsdSendAction,
  hash: string,
): string | null {
  const destination = action.destination.toLowerCase();
  if (destination === account.address) return 'Cannot self-transfer.';
  const amount = fixed(action.amount);
  const fee = activationFee(world, destination);
  const pocket = marginPocket(account, '');
  if (!isPayable(world, account, pocket, amount, fee)) return INSUFFICIENT;

  const receiver = openReceiver(world, destination);
  pay(world, account, pocket, fee);
  // The pocket is asked for on each side separately, since sender and receiver need not be in the
  // same mode.
  move({ account, pocket }, { account: receiver, pocket: marginPocket(receiver, '') }, amount);
  const delta: LedgerDelta = {
    type: 'internalTransfer',
    usdc: fmtFixed(amount),
    user: account.address,
    destination,
    fee: fmtFixed(fee),
    nonce: action.time,
  };
  writeLedger(world, account, hash, delta);
  writeLedger(world, receiver, hash, delta);
  const { time: nonce } = action;
  notePayment(world, account, hash, {
    nonce,
    destination: action.destination,
    amount,
    charge: fee,
  });
  return null;
}

export function withdraw(
  world: World,
  account: Account,
  action: WithdrawAction,
  hash: string,
): string | null {
  const amount = fixed(action.amount);
  const pocket = marginPocket(account, '');
  // An amount equal to the fee is refused too, as nothing would be left to pay out.
  if (amount <= WITHDRAWAL_FEE) return 'Withdrawal must be larger than the fee of 1 USDC.';
  if (!isPayable(world, account, pocket, amount)) return INSUFFICIENT;
  // The fee is part of the amount: of 10 withdrawn, 1 is paid as a charge and `bring` gets -9. The
  // ledger row then says 9 with a fee of 1, while the payment notes the full 10.
  pay(world, account, pocket, WITHDRAWAL_FEE);
  bring(world, account, pocket, WITHDRAWAL_FEE - amount);
  writeLedger(world, account, hash, {
    type: 'withdraw',
    usdc: fmtFixed(amount - WITHDRAWAL_FEE),
    nonce: action.time,
    fee: fmtFixed(WITHDRAWAL_FEE),
  });
  notePayment(world, account, hash, {
    network: 'arbitrum',
    nonce: action.time,
    destination: action.destination,
    amount,
    charge: WITHDRAWAL_FEE,
  });
  return null;
}

export function unifyAccount(account: Account): void {
  // Makes a second call harmless: mode and lanes are left as they are.
  if (isUnified(account)) return;
  account.mode = 'unifiedAccount';
  emptyLanes(account);
}

/** The lanes' USDC becomes part of the one balance. */
export function emptyLanes(account: Account): void {
  // Loops over a copy of the entries, so that what `move` does to the lanes cannot disturb the
  // loop.
  for (const [dex, usdc] of [...account.lanes]) {
    move({ account, pocket: dex }, { account, pocket: SPOT }, usdc);
  }
}

/** What a send to this address costs on top. */
export const activationFee = (world: World, address: string): Fixed =>
  world.accounts.has(address.toLowerCase()) ? 0n : ACTIVATION_FEE;

function isPayable(
  world: World,
  account: Account,
  pocket: string,
  amount: Fixed,
  charge = 0n,
): boolean {
  // Zero is refused, and so is a negative amount, which would turn the direction of the move
  // around. Spending exactly all that is withdrawable is allowed.
  return amount > 0n && amount + charge <= withdrawable(world, account, pocket);
}

/** A charge of the venue. It is money spent, not lost by trading. */
function pay(world: World, account: Account, pocket: string, charge: Fixed): void {
  settle(world, account, pocket, -charge);
  // `worthNow` counts profit as value less `moneyIn`, so both have to fall together: with 100 paid
  // in and 1 charged both read 99, and the profit stays 0.
  account.moneyIn -= charge;
}

function notePayment(
  world: World,
  account: Account,
  hash: string,
  {
    network = 'hyperliquid',
    amount,
    charge,
    ...signed
  }: Pick<Payment, 'nonce' | 'destination'> &
    Partial<Pick<Payment, 'network'>> & { amount: Fixed; charge: Fixed },
): void {
  // `signed` is what remains after the named fields are taken out, the nonce and the destination,
  // and both are stored as given.
  const payment: Payment = {
    ...signed,
    network,
    amount: fmtFixed(amount),
    fee: fmtFixed(charge),
    time: world.now,
    hash,
  };
  remember(account.payments, payment, PAYMENTS_KEPT);
}

/**
 * Expects the address in lower case already, or a second account would be opened for a known one.
 */
function openReceiver(world: World, address: Addr): Account {
  const known = world.accounts.get(address);
  if (known) return known;
  const account = createAccount(address, world.now);
  world.accounts.set(address, account);
  return account;
}

/**
 * Spot stays spot; for a dex the mode of the receiver decides, not that of the sender.
 */
const receivingPocket = (receiver: Account, pocket: string): string =>
  pocket === SPOT ? SPOT : marginPocket(receiver, pocket);

const isPocket = ({ markets }: World, pocket: string): boolean =>
  pocket === SPOT || isDex(markets, pocket);
