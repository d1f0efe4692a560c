import { expect, test } from 'vitest';
import { bookSteps, offeredStep } from './bookSteps';

test.each([
  ['very dear', 123_456, 5, ['1', '100', '1000', '10000']],
  ['dear', 65_000, 5, ['1', '10', '100', '1000']],
  ['middling', 3000, 4, ['0.1', '1', '10', '100']],
  ['cheap', 0.5, 0, ['0.00001', '0.0001', '0.001', '0.01']],
  ['without a price', 0, undefined, ['0.0001', '0.001', '0.01', '0.1']],
  // Here the venue takes fewer decimals than the price has figures.
  ['very cheap', 0.0012345, 0, ['0.000001', '0.00001', '0.0001']],
  ['in small lots', 1.23, 4, ['0.01', '0.1']],
])('price steps of a %s market', (_, price, szDecimals, labels) => {
  expect(bookSteps(price, szDecimals).map(({ label }) => label)).toEqual(labels);
});

test('a step that the market does not offer gives way to the next finer one', () => {
  const cheap = bookSteps(0.0012345, 0);
  expect(cheap.map(({ step }) => step)).toEqual([0, 2, 3]);
  expect(offeredStep(cheap, 1)).toMatchObject({ step: 0, decimals: 6 });
  expect(offeredStep(cheap, 3)).toMatchObject({ step: 3, decimals: 4 });
});

test('a spot pair may have more decimals', () => {
  expect(bookSteps(0.0012345, 0, 'spot')[0]).toMatchObject({ label: '0.0000001' });
});
