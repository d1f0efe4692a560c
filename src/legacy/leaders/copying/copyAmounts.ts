import { parseDecimalInput } from '@/lib/priceFormat';
import type { CopySettings } from '../copies/copyRelationship';

/** What is no amount counts as 0. */
export const typedAmount = (text: string): number => parseDecimalInput(text) ?? 0;

export const amountText = (amount: number): string => amount.toFixed(2);

/** Parts of what can be set aside at most. */
export const PRESETS = [
  { label: '25%', share: 0.25 },
  { label: '50%', share: 0.5 },
  { label: 'Max', share: 1 },
] as const;

/** "leader" follows the leader's own leverage. */
export const LEVERAGE_CAP_OPTIONS = [
  { label: 'Leader’s', value: 'leader' },
  { label: '2×', value: '2' },
  { label: '5×', value: '5' },
  { label: '10×', value: '10' },
] as const;
export type LeverageOption = (typeof LEVERAGE_CAP_OPTIONS)[number]['value'];

export interface CopyForm {
  allocation: string;
  leverage: LeverageOption;
  stopLoss: string;
  maxPosition: string;
}

export const copyFormOf = (settings: CopySettings | undefined): CopyForm => ({
  allocation: textOf(settings?.allocationUsd),
  leverage: levToOption(settings?.leverageCap),
  stopLoss: textOf(settings?.stopLossPct),
  maxPosition: textOf(settings?.maxPositionUsd),
});

/** Limits that are not above 0 are none. */
export function copySettingsOf(form: CopyForm): CopySettings {
  const stopLossPct = typedAmount(form.stopLoss);
  const maxPositionUsd = typedAmount(form.maxPosition);
  return {
    allocationUsd: typedAmount(form.allocation),
    ...(form.leverage !== 'leader' && { leverageCap: Number(form.leverage) }),
    ...(stopLossPct > 0 && { stopLossPct }),
    ...(maxPositionUsd > 0 && { maxPositionUsd }),
  };
}

const levToOption = (cap: number | undefined): LeverageOption =>
  LEVERAGE_CAP_OPTIONS.find(({ value }) => value === String(cap))?.value ?? 'leader';

const textOf = (amount: number | undefined): string => (amount === undefined ? '' : `${amount}`);
