import { expect, test } from 'vitest';
import type { Translate } from './keys';
import { triggerConditionText } from './triggerConditionText';

const t = ((key: string, { px }: { px: string }) => `${key} ${px}`) as Translate;

test.each([
  ['Price above 195.5', 'qel:terminal.conditionAbove 195.5'],
  ['Price below 0.00012', 'qel:terminal.conditionBelow 0.00012'],
  ['Price crosses 3', 'Price crosses 3'],
  ['', ''],
])('a stop that the venue fires at "%s" reads "%s"', (condition, text) => {
  expect(triggerConditionText(condition, t)).toBe(text);
});
