import { expect, test } from 'vitest';
import { FEATURES } from '../features/features';
import { historyChips } from './historyChips';

const KNOWN = {
  markets: [{ symbol: 'BTC' }, { symbol: 'xyz:GOLD' }, { symbol: 'fn:ODD' }],
  pairs: [{ index: 12, displayName: 'HYPE', quoteSymbol: 'USDC' }],
  features: FEATURES.filter(({ id }) => id === 'fx'),
};

test.each([
  ['xyz:GOLD', 'market', 'GOLD'],
  ['spot:12', 'pair', 'HYPE/USDC'],
  ['fn:fx', 'feature', 'search.featFxTitle'],
  ['fn:ODD', 'market', 'ODD'],
  // Gone, or not known to this version
  ['spot:13', undefined, undefined],
  ['fn:withdraw', undefined, undefined],
  ['fn:unknown', undefined, undefined],
  ['xyz:TSLA', 'text', 'TSLA'],
  ['spot:abc', 'text', 'abc'],
  ['spot:1234567890', 'text', '1234567890'],
  ['fn:', 'text', 'fn:'],
])('the choice "%s" is shown as a %s called %s', (entry, kind, label) => {
  const [chip] = historyChips([entry], KNOWN, (key) => key);
  expect([chip?.kind, chip?.label]).toEqual([kind, label]);
});
