import type { PriceAlertPriceType, PriceAlertType } from '@contract/backend';
import type { Translate } from '@/i18n/keys';
import { clamp } from '@/lib/clamp';
import { decimalsOf, withoutTrailingZeros } from '@/lib/decimalText';
import { fixedDecimal, groupedDecimal } from '@/lib/groupedDecimal';
import { normalizeDecimalInput } from '@/lib/priceFormat';
import { isPercentType } from './priceAlertOptions';

/** Before the market's size decimals are taken off. */
const MAX_PRICE_DECIMALS = 6;
const PERCENT_MAX = 1000;
const PERCENT_MAX_DECIMALS = 2;

/** 0 where a price is not known. */
export type AlertPrices = Record<PriceAlertPriceType, number>;

export type AlertValueProblem = 'empty' | 'invalid' | 'notPositive' | 'decimals' | 'range';

export type AlertValueCheck =
  | {
      ok: true;
      /** As it is sent. */
      value: string;
      amount: number;
    }
  | { ok: false; reason: AlertValueProblem };

export function alertMaxDecimals(szDecimals?: number): number {
  if (!isKnown(szDecimals)) return MAX_PRICE_DECIMALS;
  const decimals = MAX_PRICE_DECIMALS - Math.trunc(szDecimals);
  return clamp(decimals, 0, MAX_PRICE_DECIMALS);
}

export function validateAlertValue(
  typed: string,
  type: PriceAlertType,
  szDecimals?: number,
): AlertValueCheck {
  if (typed.trim() === '') return refused('empty');
  const text = normalizeDecimalInput(typed);
  const amount = Number(text);
  if (text === null || !Number.isFinite(amount)) return refused('invalid');
  if (amount <= 0) return refused('notPositive');

  const value = withoutTrailingZeros(text);
  const isPercent = isPercentType(type);
  if (isPercent && amount > PERCENT_MAX) return refused('range');
  const maxDecimals = isPercent ? PERCENT_MAX_DECIMALS : alertMaxDecimals(szDecimals);
  return decimalsOf(value) > maxDecimals ? refused('decimals') : { ok: true, value, amount };
}

const refused = (reason: AlertValueProblem): AlertValueCheck => ({ ok: false, reason });

/** What a new form holds: the market's price as the backend would take it. Empty when unknown. */
export function prefillValue(
  type: PriceAlertType,
  priceType: PriceAlertPriceType,
  prices: AlertPrices,
  szDecimals?: number,
): string {
  const price = prices[priceType];
  if (isPercentType(type) || !isKnown(szDecimals) || !(price > 0)) return '';
  return withoutTrailingZeros(fixedDecimal(price, alertMaxDecimals(szDecimals)));
}

/** The market is already where the alert would wait for it. */
export function alreadyNoteFor(
  type: PriceAlertType,
  amount: number | null,
  price: number,
): 'above' | 'below' | null {
  if (amount === null || !(price > 0)) return null;
  if (type === 'price_rises_above' && amount <= price) return 'above';
  if (type === 'price_drops_to' && amount >= price) return 'below';
  return null;
}

export function approxUsdText(amount: number | null, szDecimals?: number): string {
  if (amount === null || !(amount > 0)) return '';
  return `≈ $${groupedDecimal(amount, Math.max(2, alertMaxDecimals(szDecimals)), 2)}`;
}

/** The sentence about a value that cannot be sent; null for one that is only not finished. */
export function valueHint(
  reason: AlertValueProblem,
  type: PriceAlertType,
  szDecimals: number | undefined,
  translate: Translate,
): string | null {
  if (reason === 'invalid') return translate('qel:orderForm.invalidNumber');
  if (reason !== 'range' && reason !== 'decimals') return null;
  return isPercentType(type)
    ? translate('qel:alerts.percentRange')
    : decimalsHint(szDecimals, translate);
}

/** How many decimals a price of this market takes. */
export function decimalsHint(szDecimals: number | undefined, translate: Translate): string {
  if (!isKnown(szDecimals)) return translate('qel:alerts.valueDecimalsUnknown');
  const n = alertMaxDecimals(szDecimals);
  if (n === 0) return translate('qel:alerts.valueWhole');
  return n === 1
    ? translate('qel:alerts.valueDecimalsOne')
    : translate('qel:alerts.valueDecimals', { n });
}

const isKnown = (szDecimals: number | undefined): szDecimals is number =>
  Number.isFinite(szDecimals);
