import { fixedDecimal, groupedDecimal } from './groupedDecimal';

/** Stands before every negative figure of this file. Never read a number back from a shown text. */
export const MINUS = '−';
/** From this size on `fmtUsdAuto` writes the short form. */
export const COMPACT_AT = 100_000;

const UNKNOWN = '—';

/** Null and the empty text read as 0; a figure that is not known has to come as undefined. */
type Figure = number | string | null | undefined;

export function fmtUsd(value: Figure, maxDecimals = 2): string {
  const amount = toNumber(value);
  if (!Number.isFinite(amount)) return UNKNOWN;
  return `${signOf(amount)}$${groupedDecimal(Math.abs(amount), maxDecimals, Math.min(2, maxDecimals))}`;
}

export function fmtNum(value: Figure, maxDecimals = 2): string {
  const amount = toNumber(value);
  if (!Number.isFinite(amount)) return UNKNOWN;
  return signOf(amount) + groupedDecimal(Math.abs(amount), maxDecimals, 0);
}

/** The value is in percent already. */
export function fmtPct(value: Figure, decimals = 2): string {
  const percent = toNumber(value);
  if (!Number.isFinite(percent)) return UNKNOWN;
  return `${percent > 0 ? '+' : ''}${trueMinus(fixedDecimal(percent, decimals))}%`;
}

const COMPACT_UNITS = [
  [1e12, 'T'],
  [1e9, 'B'],
  [1e6, 'M'],
  [1e3, 'k'],
] as const;

export function fmtCompact(value: Figure): string {
  const amount = toNumber(value);
  if (!Number.isFinite(amount)) return UNKNOWN;
  const [divisor, suffix] = COMPACT_UNITS.find(([from]) => Math.abs(amount) >= from) ?? [1, ''];
  return trueMinus(`${Number((amount / divisor).toFixed(2))}${suffix}`);
}

export function fmtCompactUsd(value: Figure): string {
  const amount = toNumber(value);
  if (!Number.isFinite(amount)) return UNKNOWN;
  return `${signOf(amount)}$${fmtCompact(Math.abs(amount))}`;
}

export function fmtUsdAuto(value: Figure): string {
  return Math.abs(toNumber(value)) >= COMPACT_AT ? fmtCompactUsd(value) : fmtUsd(value);
}

/** For profits and changes: a plus too, and no figure at all where there is none. */
export function fmtSignedUsd(value: Figure, decimals = 2): string {
  const amount = toNumber(value);
  if (value === null || value === '' || !Number.isFinite(amount)) return UNKNOWN;
  return (amount > 0 ? '+' : '') + fmtUsd(amount, decimals);
}

/** To two decimals less than this is nothing. */
const LEAST_SHOWN = 0.005;

/** A profit or its percentage as two decimals tell it: what reads as 0 gets no sign. */
export const shownChange = (figure: number): number =>
  Math.abs(figure) < LEAST_SHOWN ? 0 : figure;

/** @param rate a fraction per period: 0.0001 reads +0.01% */
export function fmtFunding(rate: Figure): string {
  const percent = toNumber(rate) * 100;
  if (rate === null || rate === '' || !Number.isFinite(percent)) return UNKNOWN;
  return `${percent > 0 ? '+' : ''}${trueMinus(String(Number(percent.toFixed(4))))}%`;
}

/** A liquidation price. One that is not above 0 cannot be reached. */
export function fmtLiq(price: Figure): string {
  const amount = toNumber(price);
  return amount > 0 ? fmtUsd(amount, amount >= 1000 ? 0 : 2) : UNKNOWN;
}

/** Picks the colour of a change; none counts as up. */
export function isPositive(value: Figure): boolean {
  const amount = toNumber(value);
  return Number.isFinite(amount) && amount >= 0;
}

/** English, whatever the app's language. */
export function fmtRelativeTime(timeText: string, now = Date.now()): string {
  return ageText(timeText, now, (unit, n) => (unit ? `${n}${unit[0]} ago` : 'now'));
}

/** The part of a translate function that ages need. */
interface TranslateAge {
  (key: 'qel:relTime.now'): string;
  (key: `qel:relTime.${AgeUnit}`, values: { n: number }): string;
}

export function fmtRelativeAge(
  timeText: string,
  translate: TranslateAge,
  now = Date.now(),
): string {
  return ageText(timeText, now, (unit, n) =>
    unit ? translate(`qel:relTime.${unit}`, { n }) : translate('qel:relTime.now'),
  );
}

const AGE_UNITS = { days: 86_400, hours: 3_600, minutes: 60 };
type AgeUnit = keyof typeof AGE_UNITS;

/** Writes the whole of the largest unit that fits; none below a minute and for the future. */
function ageText(
  timeText: string,
  now: number,
  write: (unit: AgeUnit | null, n: number) => string,
): string {
  const seconds = Math.floor((now - Date.parse(timeText)) / 1000);
  if (Number.isNaN(seconds)) return UNKNOWN;
  for (const unit of ['days', 'hours', 'minutes'] as const) {
    if (seconds >= AGE_UNITS[unit]) return write(unit, Math.floor(seconds / AGE_UNITS[unit]));
  }
  return write(null, 0);
}

function toNumber(value: unknown): number {
  if (value === null) return 0;
  return typeof value === 'string' || typeof value === 'number' ? Number(value) : NaN;
}

function signOf(amount: number): string {
  return amount < 0 ? MINUS : '';
}

function trueMinus(text: string): string {
  return text.replace('-', MINUS);
}
