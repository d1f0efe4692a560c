import { clamp } from '@/lib/clamp';
import type { SizingUnit } from '../intent';
import { floorToStep } from './sizing';

/** Characters that the amount box takes. */
export const AMOUNT_BOX_MAX_LENGTH = 32;

/** The box may hold a share of what is possible ("50%") in place of a number: its percent, or null. */
export function parsePctText(text: string): number | null {
  const percent = Number(/^(\d{1,3})%$/.exec(text.trim())?.[1] ?? NaN);
  return percent <= 100 ? percent : null;
}

/** A slider position as the text of the box. */
export function pctText(percent: number): string {
  const whole = clamp(Math.round(percent), 0, 100);
  return whole > 0 ? `${whole}%` : '';
}

/**
 * What the box holds after an edit. What is typed behind a percent replaces it; any other edit that
 * would mix the two is undone.
 */
export function acceptAmountText(previous: string, next: string): string {
  if (!next.includes('%')) return next;
  if (previous.endsWith('%') && next.length > previous.length && next.startsWith(previous)) {
    return acceptAmountText(previous, next.slice(previous.length));
  }
  const text = next.trim();
  if (text === '%') return '';
  return parsePctText(text) === null ? previous : text;
}

/** The amount that a share of the slider's whole stands for. */
export function sliderAmount(basis: number, percent: number, reduceOnly: boolean): string {
  if (!(basis > 0) || !(percent > 0)) return '';
  const amount = Math.min(basis, (basis * percent) / 100);
  return reduceOnly ? String(floorToStep(amount, 6)) : plainAmount(amount);
}

/**
 * Four significant figures, or all digits before the point. Rounded down: what is shown as the most,
 * or ordered as the whole, must be there.
 */
export function plainAmount(amount: number): string {
  if (!Number.isFinite(amount) || amount <= 0) return '0';
  const decimals = clamp(3 - Math.floor(Math.log10(amount)), 0, 8);
  return floorToStep(amount, decimals).toFixed(decimals);
}

/** Rounded down as the order will be. */
export function fixedAmount(amount: number, unit: SizingUnit, szDecimals?: number): string {
  const decimals = unit === 'coin' ? clamp(szDecimals ?? 4, 0, 8) : 2;
  const known = Number.isFinite(amount) && amount > 0 ? amount : 0;
  return floorToStep(known, decimals).toFixed(decimals);
}

/** The line under the button that reduces a position. A margin shows as the value that it moves. */
export function reduceOnlyCtaApprox(
  coins: number,
  unit: SizingUnit,
  price: number,
  coinName: string,
  szDecimals?: number,
): string | undefined {
  if (!(coins > 0)) return undefined;
  if (unit === 'coin') return `≈ ${fixedAmount(coins, unit, szDecimals)} ${coinName}`;
  return price > 0 ? `≈ ${(coins * price).toFixed(2)} USDC` : undefined;
}
