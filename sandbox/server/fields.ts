import { Refusal } from './reply';

export type Check = (value: unknown) => boolean;

/**
 * One check for each field, typed by the contract, so that a new field is not forgotten; or one for
 * the whole of a body that has several forms.
 */
export type BodyCheck<Body> = { [Key in keyof Body]-?: Check } | Check;

export const isText: Check = (value) => typeof value === 'string' && value !== '';
export const isFlag: Check = (value) => typeof value === 'boolean';
export const isWhole: Check = (value) => Number.isSafeInteger(value);
export const isAmount: Check = (value) =>
  typeof value === 'number' && Number.isFinite(value) && value > 0;
export const isDec: Check = (value) => typeof value === 'string' && /^-?\d+(\.\d+)?$/.test(value);
export const isBalance: Check = (value) => typeof value === 'string' && /^\d+(\.\d+)?$/.test(value);
/** What lies beyond the eighth decimal is cut. */
export const isAboveZero: Check = (value) => isBalance(value) && Number(value) >= 1e-8;
/** USDC on Arbitrum has six decimals. */
export const isUsdc: Check = (value) => isAboveZero(value) && /^\d+(\.\d{1,6})?$/.test(`${value}`);
export const isAddr: Check = (value) =>
  typeof value === 'string' && /^0x[0-9a-f]{40}$/i.test(value);
export const isCloid: Check = (value) =>
  typeof value === 'string' && /^0x[0-9a-f]{32}$/i.test(value);
export const isRecord: Check = (value) =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
export const isList: Check = (value) => Array.isArray(value);
/** The venue reads the rest of it. */
export const isOrderAction: Check = (value) =>
  isRecord(value) && (value as { type?: unknown }).type === 'order';
export const isSig: Check = (value) => {
  const { r, s, v } = (value ?? {}) as Record<string, unknown>;
  const isScalar = (part: unknown) => typeof part === 'string' && /^0x[0-9a-f]{1,64}$/i.test(part);
  return isScalar(r) && isScalar(s) && (v === 27 || v === 28);
};

/** These fields, each as its check wants it, and no other. */
export const isRecordOf =
  (fields: Record<string, Check>): Check =>
  (value) =>
    isRecord(value) &&
    Object.keys(value as object).every((name) => Object.hasOwn(fields, name)) &&
    Object.entries(fields).every(([name, check]) =>
      check((value as Record<string, unknown>)[name]),
    );

/** Any names, all with such a value. */
export const isEach =
  (check: Check): Check =>
  (value) =>
    isRecord(value) && Object.values(value as object).every(check);

export const oneOf =
  (...values: unknown[]): Check =>
  (value) =>
    values.includes(value);

export const optional =
  (check: Check): Check =>
  (value) =>
    value === undefined || check(value);

export function checkBody(body: unknown, check: BodyCheck<object>) {
  if (typeof check === 'function') {
    if (!check(body)) throw new Refusal(400, 'INVALID_INPUT', 'The body is not as agreed.');
    return;
  }
  const record = isRecord(body) ? (body as Record<string, unknown>) : {};
  for (const [name, isGood] of Object.entries(check as Record<string, Check>)) {
    if (isGood(record[name])) continue;
    throw new Refusal(400, 'INVALID_INPUT', `"${name}" is missing or not as agreed.`);
  }
}
