import type { OnrampOrder } from '@contract/backend';
import { isRecord } from '@/lib/record';

/** Null for an order of another road, and for what is none. */
export const parseFiatOrder = (value: unknown): OnrampOrder | null =>
  isRecord(value) &&
  typeof value.orderId === 'string' &&
  value.provider === 'privy-moonpay' &&
  typeof value.address === 'string'
    ? (value as unknown as OnrampOrder)
    : null;

/** USDC on Arbitrum has six decimals. */
export const FIAT_ONRAMP_AMOUNT_RE = /^\d+(\.\d{1,6})?$/;

export const isCanonicalUsdcAmount = (text: unknown): text is string =>
  typeof text === 'string' && FIAT_ONRAMP_AMOUNT_RE.test(text) && Number(text) > 0;

export const isSameAddress = (one: string, other: string): boolean =>
  one.toLowerCase() === other.toLowerCase();
