import { Text } from 'react-native';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-react';
import { DimWhenOld } from './DimWhenOld';

vi.mock('@/venue/prices/useIsTooOldToTrade', () => ({ useIsTooOldToTrade: () => true }));

test('an old price dims the book of a perpetual, which it prices, and of no spot pair', async () => {
  await render(
    <>
      <DimWhenOld coin="BTC" testID="perpetual">
        <Text>97,000</Text>
      </DimWhenOld>
      <DimWhenOld coin="@107" testID="pair">
        <Text>25.1</Text>
      </DimWhenOld>
    </>,
  );
  const opacity = (id: string) => Number(getComputedStyle(page.getByTestId(id).element()).opacity);
  expect(opacity('perpetual')).toBeLessThan(1);
  expect(opacity('pair')).toBe(1);
});
