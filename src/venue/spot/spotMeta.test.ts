import { describe, expect, test } from 'vitest';
import { parseSpotMetaAndAssetCtxs, parseSpotUniverse, parseUsdcSpotToken } from './spotMeta';

const usdc = {
  name: 'USDC',
  index: 0,
  szDecimals: 8,
  tokenId: `0x${'6d'.repeat(16)}`,
  fullName: '',
};
const hype = {
  name: 'HYPE',
  index: 150,
  szDecimals: 2,
  tokenId: `0x${'0d'.repeat(16)}`,
  fullName: 'Hype',
};
const purr = { ...hype, name: 'PURR', index: 1, szDecimals: 0 };
const universe = [
  { name: '@107', index: 107, tokens: [150, 0] },
  { name: 'PURR/USDC', index: 0, tokens: [1, 0] },
];
const meta = { tokens: [usdc, hype, purr], universe };

test('the token that a transfer names is the one and only USDC', () => {
  expect(parseUsdcSpotToken(meta)).toBe(`USDC:${usdc.tokenId}`);
  const message = 'spotMeta: unrecognized answer — the USDC token id';
  for (const tokens of [
    [usdc, { ...hype, name: 'USDC' }],
    [{ ...usdc, index: 2 }],
    [{ ...usdc, tokenId: usdc.tokenId.toUpperCase() }],
    [hype],
  ]) {
    expect(() => parseUsdcSpotToken({ tokens })).toThrow(message);
  }
});

test('pairs have the decimals of what is bought', () => {
  expect(parseSpotUniverse(meta)[0]).toEqual({
    index: 107,
    name: '@107',
    baseToken: 150,
    quoteToken: 0,
    szDecimals: 2,
  });
  const message = 'spotMeta universe: unrecognized answer';
  expect(() => parseSpotUniverse({ ...meta, tokens: [usdc] })).toThrow(message);
  expect(() => parseSpotUniverse({ ...meta, universe: [universe[0], universe[0]] })).toThrow(
    message,
  );
});

test('a name with an unseen sign in it is not that of another token', () => {
  const fake = { ...purr, name: '\u202EUSDC\u3164', fullName: 'USD\u200B Coin' };
  const { tokens } = parseSpotMetaAndAssetCtxs([{ ...meta, tokens: [usdc, hype, fake] }, []]);
  expect(tokens[2]).toMatchObject({ name: '?USDC?', fullName: 'USD? Coin' });
});

describe('market figures', () => {
  const ctx = { markPx: '25', midPx: null, prevDayPx: '24', dayNtlVlm: '1e', coin: undefined };
  const good = { ...ctx, dayNtlVlm: '1000.5' };
  const coins = (...ctxs: unknown[]) =>
    parseSpotMetaAndAssetCtxs([meta, ctxs]).ctxs.map(({ coin }) => coin);

  test('belong to the pair that they name, or else that stands in their place', () => {
    expect(coins(good, { ...good, coin: 'PURR/USDC' })).toEqual(['@107', 'PURR/USDC']);
    expect(coins({ ...good, coin: '@107' })).toEqual(['@107']);
    expect(coins({ ...good, coin: '@107' }, good, good)).toEqual(['@107']);
  });

  test('stay with their pair beside one of a new kind', () => {
    const odd = { name: 'A+B/USDC', index: 300, tokens: [150, 1, 0] };
    const next = { ...meta, universe: [odd, ...universe], tokens: [{ name: 7 }, ...meta.tokens] };
    const { pairs, ctxs } = parseSpotMetaAndAssetCtxs([
      next,
      [good, { ...good, markPx: '26' }, { ...good, markPx: '0.2' }],
    ]);
    expect(pairs.map(({ name }) => name)).toEqual(['@107', 'PURR/USDC']);
    expect(ctxs).toMatchObject([{}, { coin: '@107', markPx: 26 }, { coin: 'PURR/USDC' }]);
  });

  test('that cannot be read are left out, unless none is left', () => {
    expect(coins(ctx, good)).toEqual(['PURR/USDC']);
    expect(coins({ ...good, midPx: '-1' }, good)).toEqual(['PURR/USDC']);
    expect(coins()).toEqual([]);
    expect(() => coins(ctx)).toThrow('spotMetaAndAssetCtxs: unrecognized answer');
  });
});
