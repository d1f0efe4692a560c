/*
 * Checks an offered USDC permit, which lets the bridge take a deposit out of the user's wallet.
 * Chain, token, spender and version come from the constants here and the owner from the intent.
 * Name, value, nonce and deadline are read from the document, checked one by one and then written
 * into the expected document, which goes to guard together with the offered one.
 */
import { DAY_MS } from '@/lib/durations';
import { POSTURE } from '@/settings/posture';
import { checkChain, fieldOf, ownAddress, throwAnyMismatch } from './documentChecks';
import { buildPermitTypedData } from './typedDocuments';
import { guard } from './validatedTypedData';

/** Per network: the token contract and the bridge that may take the deposit. */
export const PERMIT_CHAIN = {
  mainnet: {
    chainId: 42161,
    usdc: '0xaf88d065e77c8cc2239327c5edb3a432268e5831',
    bridge2: '0x2df1c51e09aecf9cacb7bc98cb1742757f163df7',
  },
  testnet: {
    chainId: 421614,
    usdc: '0x75faf114eafb1bdbe2f0316df893fd58ce46aa4d',
    bridge2: '0x08cfc1b6b2dcf36a1480b99353a354aa8ac56f89',
  },
} as const;

/** The token calls itself by another name on each network. */
export const PERMIT_DOMAIN_NAMES: readonly unknown[] = ['USD Coin', 'USDC'];
export const PERMIT_DOMAIN_VERSION = '2';
/**
 * In milliseconds, whereas a permit's deadline counts seconds, so it is divided by 1000 before
 * use.
 */
export const PERMIT_MAX_DEADLINE_MS = DAY_MS;

/** The bridge credits nothing below 5 USDC, and sends nothing back. */
export const BRIDGE_MIN_USDC_BASE_UNITS = 5_000_000;

export interface PermitIntent {
  owner: string;
  /** Unset where the amount is whatever arrived. */
  amountUsd?: number;
  /**
   * Fixes the clock for the deadline check; the current time is used when it is unset.
   */
  nowMs?: number;
}

export function validatePermitTypedData<Document extends object>(
  offered: Document,
  intent: PermitIntent,
  network: keyof typeof PERMIT_CHAIN = POSTURE.network,
): Document {
  const flow = 'depositPermit';
  const { chainId, usdc, bridge2 } = PERMIT_CHAIN[network];
  checkChain(flow, offered, chainId);
  const owner = ownAddress(flow, 'walletAddress', intent.owner);
  const name = fieldOf(offered, 'domain', 'name');
  // 5000000 and "5000000" become the same text. A missing field becomes an empty one, which the
  // checks below turn down.
  const [value, nonce, deadline] = ['value', 'nonce', 'deadline'].map((key) =>
    figureText(fieldOf(offered, 'message', key)),
  ) as [string, string, string];
  throwAnyMismatch(flow, [
    !PERMIT_DOMAIN_NAMES.includes(name) &&
      `domain.name: ${JSON.stringify(name)} is not a USDC permit domain`,
    valueMismatch(value, intent.amountUsd),
    !/^\d+$/.test(nonce) && `message.nonce: ${JSON.stringify(nonce)} is not a non-negative integer`,
    deadlineMismatch(deadline, intent.nowMs ?? Date.now()),
  ]);
  // The four fields that echo the document match by construction, which is why they had to be
  // checked before. The comparison is for the fields around them.
  const expected = buildPermitTypedData({
    chainId,
    usdc,
    name: String(name),
    version: PERMIT_DOMAIN_VERSION,
    owner,
    spender: bridge2,
    value,
    nonce,
    deadline,
  });
  return guard(flow, expected, offered);
}

/** Millionths of a USDC. */
export function usdcBaseUnits(amount: number): string {
  // This is a plain Error, not a mismatch. It also leaves validatePermitTypedData that way, before
  // the collected mismatches are thrown.
  if (!Number.isFinite(amount) || amount <= 0) {
    throw new Error('Deposit amount must be a positive number.');
  }
  // Rounding removes the tiny error that a float product may have; 5.25 becomes "5250000".
  return String(Math.round(amount * 1e6));
}

function valueMismatch(value: string, amountUsd: number | undefined): string | false {
  // An intended 25 USDC asks for exactly "25000000". Without an amount, any positive integer
  // without leading zeros goes on to the minimum.
  if (amountUsd !== undefined) {
    const units = usdcBaseUnits(amountUsd);
    if (value !== units) {
      return `message.value: expected ${units} (base units of ${amountUsd} USDC), got ${JSON.stringify(value)}`;
    }
  } else if (!/^[1-9]\d*$/.test(value)) {
    return `message.value: ${JSON.stringify(value)} is not a positive integer`;
  }
  // Applies to a matching amount too: an intended 3 USDC is refused, as 3000000 is less than
  // 5000000.
  return (
    BigInt(value) < BRIDGE_MIN_USDC_BASE_UNITS &&
    `message.value: ${value} is below the 5 USDC bridge minimum — a sub-minimum deposit is LOST (deposit-withdrawal.md §1)`
  );
}

function deadlineMismatch(deadline: string, nowMs: number): string | false {
  // Digits have to be checked first, because NaN would slip through both comparisons below.
  if (!/^\d+$/.test(deadline)) {
    return `message.deadline: ${JSON.stringify(deadline)} is not an integer`;
  }
  // At 1700000000500 ms this is 1700000000. That same second already counts as past, while
  // 1700086400, exactly a day later, is still accepted.
  const now = Math.floor(nowMs / 1000);
  if (Number(deadline) <= now) return `message.deadline: ${deadline} is already in the past`;
  return (
    Number(deadline) > now + PERMIT_MAX_DEADLINE_MS / 1000 &&
    `message.deadline: ${deadline} is more than 24h away`
  );
}

const figureText = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';
