/*
 * Lends out an account's spot USDC at a fixed yearly rate. `supply` holds what was put in
 * (`basis`), what it was worth at `accruedAt` (`value`) and the interest of each day. Later
 * interest is computed on reading, and `borrowLend` books it before it changes the amounts.
 */
import type { BorrowLendAction, BorrowLendUserState, ReserveState } from '@contract/venue';
import { fixed, fmtFixed, ratio, toMillionths, type Fixed } from '../world/decimal';
import { USDC } from '../world/listings';
import type { Account } from '../world/records';
import type { World } from '../world/world';
import { writeLedger } from './ledger';
import { withdrawable } from './margin';
import { changeSpot, SPOT } from './money';

/** In millionths a year. */
const SUPPLY_RATE = 48_500n;
const DAY_MS = 86_400_000;
const YEAR_MS = 365n * BigInt(DAY_MS);

/**
 * Multiplying by 100 turns millionths into the finer unit of `Fixed`, so 48500 is shown as 0.0485.
 */
export const RESERVES: [number, ReserveState][] = [
  [
    USDC,
    {
      supplyYearlyRate: fmtFixed(SUPPLY_RATE * 100n),
      borrowYearlyRate: '0.0693',
      utilization: '0.7',
      totalSupplied: '48211730.5',
      totalBorrowed: '33748211.35',
    },
  ],
];

/** Null when it was done, else why not. */
export function borrowLend(
  world: World,
  account: Account,
  { operation, amount }: BorrowLendAction,
  hash: string,
): string | null {
  const { supply } = account;
  // Both figures need the old `value` and `accruedAt`, so they come before the lines that change
  // them. Booked interest then earns interest itself. It is booked even if the request is refused
  // below, which leaves the worth of the supply unchanged.
  const interest = interestSince(account, world.now);
  supply.interest = interestByDay(account, world.now);
  supply.value += interest;
  supply.accruedAt = world.now;
  world.venueMoney -= interest;

  if (operation === 'supply') {
    const supplied = fixed(amount ?? '0');
    if (supplied <= 0n || supplied > withdrawable(world, account, SPOT)) {
      return 'Insufficient balance to supply.';
    }
    changeSpot(account, USDC, -supplied, -supplied);
    supply.value += supplied;
    supply.basis += supplied;
    writeLedger(world, account, hash, {
      type: 'borrowLend',
      token: 'USDC',
      operation,
      amount: fmtFixed(supplied),
    });
    return null;
  }

  // Null means everything, with the interest booked just above.
  const taken = amount === null ? supply.value : fixed(amount);
  if (taken <= 0n || taken > supply.value) return 'Insufficient supplied balance.';
  // Takes the same share of the basis as of the value, and must run before either is reduced. With
  // a basis of 400 and a value of 419.4, taking 209.7 removes 200 of basis and reports 9.7 as
  // interest.
  const basis = ratio(supply.basis, taken, supply.value);
  supply.value -= taken;
  supply.basis -= basis;
  changeSpot(account, USDC, taken, taken);
  writeLedger(world, account, hash, {
    type: 'borrowLend',
    token: 'USDC',
    operation,
    amount: fmtFixed(taken),
    interestAmount: fmtFixed(taken - basis),
  });
  return null;
}

/** The difference counts as the interest of yesterday. */
export function setSupply(world: World, account: Account, basis: Fixed, value: Fixed): void {
  // Only the basis counts as money the account brought in, while the world counts the full value,
  // so a basis of 400 and a value of 410 leave 10 as profit.
  const { supply } = account;
  const yesterday = dayOf(world.now) - DAY_MS;
  account.moneyIn += basis - supply.basis;
  world.moneyIn += value - supply.value;
  account.supply = {
    basis,
    value,
    accruedAt: world.now,
    interest: new Map([[yesterday, value - basis]]),
  };
}

/** By the beginning of the day, in order; the last may still grow. */
export function interestByDay(account: Account, now: number): Map<number, Fixed> {
  const { accruedAt, interest, value } = account.supply;
  const days = new Map(interest);
  if (value === 0n) return days;
  // Each day gets the growth of the running total since the day before. Rounding therefore cannot
  // make the days differ from the interest in sum.
  let counted = 0n;
  for (let day = dayOf(accruedAt); day < now; day += DAY_MS) {
    const upTo = interestSince(account, Math.min(day + DAY_MS, now));
    days.set(day, (days.get(day) ?? 0n) + upTo - counted);
    counted = upTo;
  }
  return days;
}

const dayOf = (time: number): number => Math.floor(time / DAY_MS) * DAY_MS;

export const suppliedValue = (account: Account, now: number): Fixed =>
  account.supply.value + interestSince(account, now);

export function borrowLendState(account: Account, now: number): BorrowLendUserState {
  const none = { basis: '0', value: '0' };
  if (suppliedValue(account, now) === 0n) return { tokenToState: [], health: 'healthy' };
  const supply = {
    basis: fmtFixed(account.supply.basis),
    value: fmtFixed(suppliedValue(account, now)),
  };
  return { tokenToState: [[USDC, { supply, borrow: none }]], health: 'healthy' };
}

/**
 * Simple interest since the last booking. It multiplies before dividing to keep precision, and a
 * time before `accruedAt` yields zero instead of a negative amount.
 */
function interestSince({ supply }: Account, now: number): Fixed {
  const elapsed = BigInt(Math.max(0, now - supply.accruedAt));
  return toMillionths(ratio(supply.value, SUPPLY_RATE * elapsed, YEAR_MS * 1_000_000n));
}
