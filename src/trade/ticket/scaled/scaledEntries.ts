import type { ScaledSpec } from '../intent';
import { SCALED_VARIANCE_DEFAULT_PCT } from './scaledLadder';

/** What stands in the boxes of a scaled order. */
export interface ScaledEntries extends Pick<ScaledSpec, 'distribution' | 'variancePct' | 'seed'> {
  lower: string;
  upper: string;
  size: string;
  count: string;
}

const EMPTY = { lower: '', upper: '', size: '', count: '' };

export const NEW_SCALED: ScaledEntries = {
  ...EMPTY,
  distribution: 'flat',
  variancePct: SCALED_VARIANCE_DEFAULT_PCT,
  seed: 0,
};

/** How the sizes are spread stays. */
export const withEmptyScaledBoxes = (entries: ScaledEntries): ScaledEntries => ({
  ...entries,
  ...EMPTY,
});

const SEEDS = 2 ** 31 - 1;

/** For each edit, and never for a drawing: random sizes must stay what the user has seen. */
export const freshScaledSeed = (): number => Math.floor(Math.random() * SEEDS);

/** Cut to the steps in which the market trades. */
export function clampSizeText(typed: string, szDecimals?: number): string {
  const match = /^(\d+)([.,])(\d+)$/.exec(typed);
  if (!match || szDecimals === undefined) return typed;
  const [, integer = '', separator = '', fraction = ''] = match;
  if (fraction.length <= szDecimals) return typed;
  return szDecimals === 0 ? integer : integer + separator + fraction.slice(0, szDecimals);
}
