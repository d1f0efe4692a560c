import type { DepositArrival } from '@contract/backend';
import {
  arrivalNeedsDeviceSignature,
  arrivalOnTheWay,
  arrivalStateKey,
  type SignPhase,
} from './arrivalState';

/** What is on its way into the account, in one line. Amounts in USDC, to the cent. */
export type DepositOnTheWay =
  | { kind: 'arriving'; usdc: number }
  /** Its owner has to approve it in their wallet app first. */
  | { kind: 'toApprove'; usdc: number }
  /** It waits until more has come. */
  | { kind: 'belowMinimum'; usdc: number; missingUsdc: number; minUsdc: string };

const MICRO_PER_CENT = 10_000;

/** Null when nothing is on its way, and when it cannot be said how much. */
export function depositOnTheWay(
  arrivals: readonly DepositArrival[],
  minimum?: string,
  signPhase: SignPhase = null,
): DepositOnTheWay | null {
  if (signPhase === 'ask') {
    const toApprove = depositOnTheWay(arrivals.filter(arrivalNeedsDeviceSignature));
    if (toApprove) return { kind: 'toApprove', usdc: toApprove.usdc };
  }
  const totals = totalsOf(arrivals);
  if (!totals) return null;
  const { arriving, waiting } = totals;
  const usdc = usdcOf(Math.floor((arriving || waiting) / MICRO_PER_CENT));
  if (usdc === 0) return null;
  if (arriving > 0) return { kind: 'arriving', usdc };

  const needed = microUsdc(minimum);
  if (!needed) return null;
  if (waiting >= needed) return { kind: 'arriving', usdc };
  return {
    kind: 'belowMinimum',
    usdc,
    missingUsdc: usdcOf(Math.ceil((needed - waiting) / MICRO_PER_CENT)),
    minUsdc: minimum!.trim(),
  };
}

/** Only then is it worth reading the rail for `depositOnTheWay`. */
export function depositOnTheWayNeedsMinimum(arrivals: readonly DepositArrival[]): boolean {
  const totals = totalsOf(arrivals);
  return totals !== null && totals.arriving === 0 && totals.waiting > 0;
}

/** In millionths of a USDC. One amount that cannot be read leaves the whole sum unknown. */
function totalsOf(arrivals: readonly DepositArrival[]) {
  const totals = { arriving: 0, waiting: 0 };
  for (const arrival of arrivals.filter(arrivalOnTheWay)) {
    const amount = microUsdc(arrival.amountUsdc);
    if (amount === null) return null;
    const isWaiting = arrivalStateKey(arrival) === 'deposit.stateAwaitingMin';
    totals[isWaiting ? 'waiting' : 'arriving'] += amount;
  }
  return totals;
}

function microUsdc(text: string | undefined): number | null {
  const [, whole, fraction = ''] = /^(\d+)(?:\.(\d+))?$/.exec(String(text).trim()) ?? [];
  const micro = Number(`${whole}${fraction.slice(0, 6).padEnd(6, '0')}`);
  return Number.isSafeInteger(micro) ? micro : null;
}

const usdcOf = (cents: number): number => cents / 100;
