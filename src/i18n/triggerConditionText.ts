import type { Translate } from './keys';

const KEYS = {
  above: 'qel:terminal.conditionAbove',
  below: 'qel:terminal.conditionBelow',
} as const;

/** The venue writes in English at which price a stop fires. What else it writes stays as it is. */
export function triggerConditionText(condition: string, t: Translate): string {
  const [, side, px] = /^Price (above|below) ([\d.]+)$/.exec(condition) ?? [];
  return px ? t(KEYS[side as keyof typeof KEYS], { px }) : condition;
}
