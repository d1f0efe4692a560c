import { expect, test } from 'vitest';
import { assertStopsInReach } from './farFromMark';

const legs = (limitPx: string) => ({ triggerPx: limitPx, limitPx });

test.each([
  ['a stop that was typed with a wrong point', '85.5', 97_000, false],
  ['one far away that the venue still takes', '20000', 97_000, true],
  ['any while the mark is not known', '85.5', 0, true],
])('%s', (_, limitPx, mark, isInReach) => {
  for (const tpsl of [{ sl: legs(limitPx) }, { tp: legs('98000'), sl: legs(limitPx) }]) {
    const check = () => assertStopsInReach({ tpsl }, mark);
    if (isInReach) expect(check).not.toThrow();
    else expect(check).toThrow(/nothing was sent/);
  }
});
