import { expect, test } from 'vitest';
import { marginHealthFromPositions, rankByLiqProximity } from '@/positions/previews/marginHealth';
import { marginStatusLine } from './marginStatusLine';

const at = (symbol: string, liquidationPrice: string) => ({
  symbol,
  status: 'open',
  markPrice: '100',
  liquidationPrice,
});

test.each([
  [[at('BTC', '20'), at('ETH', '60.04')], /^Margin healthy\. .* is 40% away\.$/],
  [[at('BTC', '0')], /^Margin healthy\. .* is —% away\.$/],
  [[at('BTC', '20'), at('ETH', '80')], /^Margin caution\. ETH is within 25% /],
  [[at('BTC', '85'), at('ETH', '80')], /^Margin caution\. 2 positions /],
  [[at('BTC', '85'), at('ETH', '108')], /^Margin danger\. ETH is within 10% /],
])('%j', (positions, line) => {
  const health = marginHealthFromPositions(positions);
  expect(marginStatusLine(health, rankByLiqProximity(positions))).toMatch(line);
});
