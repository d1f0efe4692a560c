import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stage } from '@/ui/testStage';
import { qel } from '@/ui/tokens';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { FundingRow } from './FundingRow';

fakeBrowserVenue();

test.each([
  ['long', 0.0001, '-0.0200 USDC', qel.down],
  ['long', -0.0001, '+0.0200 USDC', qel.up],
  ['short', -0.0001, '-0.0200 USDC', qel.down],
])('a %s at a rate of %f is shown %s', async (side, listedRate, text, color) => {
  const position = { symbol: 'BTC', side, size: '2', markPrice: '100' } as never;
  await stage(<FundingRow position={position} listedRate={listedRate} hidden={false} />);
  await expect.element(page.getByText(text)).toHaveStyle({ color });
});
