import type { PriceAlertFrequency, PriceAlertPriceType, PriceAlertType } from '@contract/backend';
import type { KeyWithoutValues } from '@/i18n/keys';

export type AlertLabelKey = Extract<KeyWithoutValues<'qel'>, `alerts.${string}`>;

export interface PriceAlertOption<Value extends string = string> {
  value: Value;
  labelKey: AlertLabelKey;
}

export const ALERT_TYPE_OPTIONS: readonly PriceAlertOption<PriceAlertType>[] = [
  { value: 'price_reaches', labelKey: 'alerts.typePriceReaches' },
  { value: 'price_rises_above', labelKey: 'alerts.typePriceRisesAbove' },
  { value: 'price_drops_to', labelKey: 'alerts.typePriceDropsTo' },
  { value: 'change_over', labelKey: 'alerts.typeChangeOver' },
  { value: 'change_under', labelKey: 'alerts.typeChangeUnder' },
  { value: 'change_24h_over', labelKey: 'alerts.typeChange24hOver' },
];

export const PRICE_TYPE_OPTIONS: readonly PriceAlertOption<PriceAlertPriceType>[] = [
  { value: 'last', labelKey: 'alerts.priceTypeLast' },
  { value: 'mark', labelKey: 'alerts.priceTypeMark' },
  { value: 'index', labelKey: 'alerts.priceTypeIndex' },
];

export const FREQUENCY_OPTIONS: readonly PriceAlertOption<PriceAlertFrequency>[] = [
  { value: 'once', labelKey: 'alerts.freqOnce' },
  { value: 'daily', labelKey: 'alerts.freqDaily' },
  { value: 'each', labelKey: 'alerts.freqEach' },
];

export const DEFAULT_ALERT_TYPE: PriceAlertType = 'price_reaches';
export const DEFAULT_PRICE_TYPE: PriceAlertPriceType = 'last';
export const DEFAULT_FREQUENCY: PriceAlertFrequency = 'once';

/** Undefined for what only a newer backend knows. */
export const labelKeyOf = (options: readonly PriceAlertOption[], value: string) =>
  options.find((option) => option.value === value)?.labelKey;

/** The value of these types is a percent, that of all others a price. */
export const isPercentType = (type: PriceAlertType): boolean => type.startsWith('change_');
