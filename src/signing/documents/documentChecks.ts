/*
 * Holds the checks that the document validators share. Those that take a flow throw
 * TypedDataMismatchError under its name when something is wrong. fieldOf reads a document of
 * unknown shape without assuming that its records exist, so a missing field reaches the checks as
 * undefined.
 */
import { isAddress, type Hex } from '@/lib/hex';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { TypedDataMismatchError } from './validatedTypedData';

const CHAIN_NAMES: Record<string, string> = {
  42161: 'Arbitrum One / mainnet (42161)',
  421614: 'Arbitrum Sepolia / testnet (421614)',
};

/** Its own sentence, because a server of the other network is the likeliest mismatch of all. */
export function checkChain(flow: string, offered: unknown, chainId: number): void {
  const offeredId = chainIdText(fieldOf(offered, 'domain', 'chainId'));
  // A document without a chain id passes here, as there is no other network to name; the
  // validators still hand the whole document to guard.
  if (offeredId === '' || offeredId === String(chainId)) return;
  const nameOf = (id: string | number) => CHAIN_NAMES[id] ?? `chain ${id}`;
  throw new TypedDataMismatchError(flow, [
    `domain.chainId: the server built this document for ${nameOf(offeredId)} but this build signs only for ${nameOf(chainId)} — server/app network mismatch (backend HYPERLIQUID_ENV / HYPERLIQUID_SIGNATURE_CHAIN_ID vs this build's HL_TESTNET)`,
  ]);
}

/**
 * Brings the spellings of one id together: 42161, "42161" and "0xa4b1" all give "42161". Other
 * types give an empty text.
 */
function chainIdText(id: unknown): string {
  if (typeof id === 'number' || typeof id === 'bigint') return String(id);
  const text = typeof id === 'string' ? id.trim() : '';
  return /^0x[0-9a-f]+$/i.test(text) ? String(BigInt(text)) : text;
}

/** An address of the app's own, against which the offered one is compared. */
export function ownAddress(flow: string, name: 'agentAddress' | 'walletAddress', value: unknown) {
  if (isAddress(value)) return value.toLowerCase() as Hex;
  throw new TypedDataMismatchError(flow, [
    `${name}: this app has no valid ${name} to compare against`,
  ]);
}

/**
 * The nonce is typed unknown, so a value of the wrong type is refused here as well as 0 or a
 * fraction.
 */
export function checkNonce(flow: string, nonce: unknown): void {
  if (isPositiveInteger(nonce)) return;
  throw new TypedDataMismatchError(flow, [
    `nonce: the prepare response nonce ${nonce} is not a positive integer`,
  ]);
}

export function throwAnyMismatch(flow: string, mismatches: readonly (string | false)[]): void {
  // Callers write each check as a condition followed by its message, so false means that it held.
  const found = mismatches.filter((mismatch) => mismatch !== false);
  if (found.length > 0) throw new TypedDataMismatchError(flow, found);
}

/**
 * The id has 32 hex digits, not the 40 of an address, and upper case is refused.
 */
export const isVenueUsdcToken = (value: unknown): value is string =>
  typeof value === 'string' && /^USDC:0x[0-9a-f]{32}$/.test(value);

/** What stands at a path in a document that may have any shape. */
export const fieldOf = (document: unknown, ...path: readonly string[]): unknown =>
  path.reduce((value, key) => (isRecord(value) ? value[key] : undefined), document);
