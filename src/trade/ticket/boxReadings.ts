import { normalizeDecimalInput, parseDecimalInput, tickTextFor } from '@/lib/priceFormat';
import { formatHlPrice } from '@/signing/actions/venueNumber';

/** What a box of a ticket holds. */
export type RiskFieldRead = Unread | { state: 'valid'; value: number };

export type PriceFieldRead =
  | Unread
  /** The venue takes prices in steps; `tick` is the step as a text. */
  | { state: 'offTick'; value: number; tick: string }
  /** `text` is the number as it is signed: "0.5" for a typed ",5". */
  | { state: 'valid'; value: number; text: string };

type Unread = { state: 'empty' } | { state: 'invalid' };

export function readRiskField(typed: string): RiskFieldRead {
  if (typed.trim() === '') return { state: 'empty' };
  const value = parseDecimalInput(typed);
  return value !== null && value > 0 ? { state: 'valid', value } : { state: 'invalid' };
}

/** Every price passes while the market's size decimals are unknown. */
export const priceOnTick = (price: number, szDecimals?: number): boolean =>
  !Number.isFinite(szDecimals) || Number(formatHlPrice(price, szDecimals!)) === price;

export function readPriceField(typed: string, szDecimals?: number): PriceFieldRead {
  const read = readRiskField(typed);
  if (read.state !== 'valid') return read;
  const { value } = read;
  return priceOnTick(value, szDecimals)
    ? { state: 'valid', value, text: normalizeDecimalInput(typed)! }
    : { state: 'offTick', value, tick: tickTextFor(value, szDecimals) };
}

export const valueOf = (read: RiskFieldRead | PriceFieldRead): number | undefined =>
  'value' in read ? read.value : undefined;
