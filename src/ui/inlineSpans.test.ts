import { expect, test } from 'vitest';
import { inlineSpans } from './inlineSpans';

test.each([
  ['', []],
  ['no mark', [['plain', 'no mark']]],
  [
    'at <a>stop\nB</a> or <b>1,500</b>',
    [
      ['plain', 'at '],
      ['accent', 'stop\nB'],
      ['plain', ' or '],
      ['text', '1,500'],
    ],
  ],
  [
    '<a><b>in</b></a><b></b>',
    [
      ['accent', '<b>in</b>'],
      ['text', ''],
    ],
  ],
  ['<a>open <B>x</B> <i>y</i> 1 < 2</b>', [['plain', '<a>open <B>x</B> <i>y</i> 1 < 2</b>']]],
])('%j', (text, spans) => {
  expect(inlineSpans(text).map((span) => [span.tone, span.text])).toEqual(spans);
});
