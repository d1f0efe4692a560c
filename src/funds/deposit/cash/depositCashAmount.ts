import { decToString, parseDec, rescale } from '@/lib/exactDecimal';

// The amount of a card purchase in dollars, typed key by key and held as text.

export const DEPOSIT_CASH_MAX_FRACTION_DIGITS = 2;

export const DEPOSIT_CASH_KEYPAD_ROWS = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['.', '0', 'backspace'],
] as const;

/** From here on the text of a number has an exponent. */
const EXPONENT_FROM = 1e21;

/** The text after one more key, which may also be "clear". */
export function depositCashReduce(text: string, key: string): string {
  if (key === 'clear') return '';
  if (key === 'backspace') return text.slice(0, -1);
  const [, fraction] = text.split('.');
  if (key === '.') return fraction === undefined ? `${text || '0'}.` : text;
  if (!/^\d$/.test(key)) return text;
  if (fraction !== undefined) {
    return fraction.length < DEPOSIT_CASH_MAX_FRACTION_DIGITS ? text + key : text;
  }
  return text === '0' ? key : text + key;
}

/** The text after a button with a whole amount, which takes the place of what was typed. */
export const depositCashPreset = (text: string, preset: number): string =>
  centsText(preset) ?? text;

export const depositCashDisplay = (text: string): string => `$${text || '0'}`;

/** 0 for nothing usable. */
export function depositCashValue(text: string): number {
  const value = Number(text.replace(/\.$/, ''));
  return Number.isFinite(value) && value > 0 ? value : 0;
}

/** The one text of an amount, as an order carries it. */
export function depositCashCanonical(text: string): string {
  const [whole = '', fraction = ''] = text.trim().split('.');
  const digits = fraction.replace(/0+$/, '');
  return (whole.replace(/^0+(?=\d)/, '') || '0') + (digits && `.${digits}`);
}

/** With cents only where there are some. What is no amount gives a dash. */
export function formatDepositCashUsd(value: number | string): string {
  const text = typeof value === 'number' ? (centsText(value) ?? '') : value.trim();
  if (!/^\d+(\.\d*)?$/.test(text)) return '–';
  const [whole, fraction] = depositCashCanonical(text).split('.');
  return `$${whole}${fraction ? `.${fraction.padEnd(2, '0').slice(0, 2)}` : ''}`;
}

/** To the nearest cent, half a cent up. */
function centsText(value: number): string | null {
  const exact = value < EXPONENT_FROM ? parseDec(value) : null;
  return exact && decToString(rescale(exact, 2, 'round'), 2);
}
