/*
 * Checks, link by link, which parts of an open view `followMarketsLink` replaces and which it
 * keeps.
 */
import { expect, test } from 'vitest';
import { followMarketsLink, type MarketsView } from './marketsView';

/**
 * Each field differs from `FIRST_MARKETS_VIEW`, so a result shows whether it was kept or reset.
 */
const LEFT_OPEN: MarketsView = {
  segment: 'spot',
  category: 'stocks',
  sort: { key: 'price', dir: 'asc' },
  query: 'eth',
};

// `constructor` is a hard unknown word: a plain lookup in an object would find it on the
// prototype.
test.each([
  [
    'gainers',
    { tab: 'gainers' },
    { segment: 'futures', category: 'all', sort: { key: 'change', dir: 'desc' }, query: '' },
  ],
  [
    'an old word for a page',
    { tab: 'etfs' },
    { segment: 'futures', category: 'stocks', sort: null, query: '' },
  ],
  ['a list of pairs', { tab: 'new', cls: 'spot' }, { ...LEFT_OPEN, query: '' }],
  [
    'favorites, whatever the class',
    { tab: 'favorites', cls: 'spot' },
    { segment: 'favorites', category: 'all', sort: null, query: '' },
  ],
  ['perpetuals alone', { cls: 'futures' }, { ...LEFT_OPEN, segment: 'futures', query: '' }],
  ['an unknown word', { tab: 'constructor' }, LEFT_OPEN],
  ['nothing', {}, LEFT_OPEN],
])('a link to %s shows that list, whatever was left open', (_, link, view) => {
  expect(followMarketsLink(LEFT_OPEN, link)).toEqual(view);
});
