import type { SpotMeta as SentMeta, SpotToken as SentToken } from '@contract/venue';
import { isString, isText, listOf, recordOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { visibleName } from '@/lib/visibleName';
import { accept, isAmount, isIndex, unrecognized } from '../answers';

export interface SpotToken {
  index: number;
  name: string;
  /** Decimals of sizes in this token. */
  szDecimals: number;
  fullName: string | null;
}

export interface SpotPair {
  index: number;
  /** The venue's coin: "@107", "PURR/USDC". */
  name: string;
  /** Token indices. */
  baseToken: number;
  quoteToken: number;
  /** Those of the base token. */
  szDecimals: number;
}

export interface SpotAssetCtx {
  /** Name of the pair. */
  coin: string;
  markPx: number;
  midPx: number | null;
  prevDayPx: number;
  dayNtlVlm: number;
  circulatingSupply?: number;
}

export interface SpotMetaAndAssetCtxs {
  tokens: SpotToken[];
  pairs: SpotPair[];
  ctxs: SpotAssetCtx[];
}

type TokenReference = Pick<SentToken, 'name' | 'index'>;

export function parseSpotMeta(answer: unknown): TokenReference[] {
  const tokens = isRecord(answer) ? answer.tokens : null;
  return accept(tokens, listOf(isTokenReference), 'spotMeta').map(({ name, index }) => ({
    name,
    index,
  }));
}

const isTokenReference = recordOf<TokenReference>({ name: isString, index: isIndex });

/** How a signed transfer names USDC. A second token of that name must not pass for it. */
export function parseUsdcSpotToken(answer: unknown): string {
  const tokens = isRecord(answer) && Array.isArray(answer.tokens) ? answer.tokens : [];
  const [usdc, ...others] = (tokens as unknown[]).filter(
    (token) => isRecord(token) && token.name === 'USDC',
  );
  if (others.length > 0 || !isUsdc(usdc)) {
    throw new Error('spotMeta: unrecognized answer — the USDC token id');
  }
  return `USDC:${usdc.tokenId}`;
}

const isUsdc = recordOf<Pick<SentToken, 'index' | 'tokenId'>>({
  index: (index) => index === 0,
  tokenId: (id) => isString(id) && /^0x[0-9a-f]{32}$/.test(id),
});

export function parseSpotUniverse(answer: unknown): SpotPair[] {
  const { tokens, universe } = accept(answer, isUniverse, 'spotMeta universe');
  const decimals = new Map(tokens.map(({ index, szDecimals }) => [index, szDecimals]));
  const isUnique = new Set(universe.map(({ index }) => index)).size === universe.length;
  return universe.map(({ index, name, tokens: [baseToken, quoteToken] }) => {
    const szDecimals = decimals.get(baseToken);
    if (szDecimals === undefined || !isUnique) throw unrecognized('spotMeta universe');
    return { index, name, baseToken, quoteToken, szDecimals };
  });
}

interface SentUniverse {
  tokens: Pick<SentToken, 'index' | 'szDecimals'>[];
  universe: SentMeta['universe'];
}

const isUniverse = recordOf<SentUniverse>({
  tokens: listOf(recordOf<SentUniverse['tokens'][number]>({ index: isIndex, szDecimals: isIndex })),
  universe: listOf(
    recordOf<SentMeta['universe'][number]>({
      name: isText,
      index: isIndex,
      tokens: (pair) => Array.isArray(pair) && pair.length === 2 && pair.every(isIndex),
    }),
  ),
});

/** A context that cannot be read is left out; the answer counts as long as one can be. */
export function parseSpotMetaAndAssetCtxs(answer: unknown): SpotMetaAndAssetCtxs {
  const failure = () => unrecognized('spotMetaAndAssetCtxs');
  if (!Array.isArray(answer) || answer.length !== 2) throw failure();
  const [meta, sent] = answer as [unknown, unknown];
  const pairs = parseSpotUniverse(meta);
  const { tokens } = meta as SentMeta;
  if (!Array.isArray(sent) || !tokens.every(({ name }) => isText(name))) throw failure();
  const hasOrderOfPairs = sent.length === pairs.length;
  const ctxs = sent.flatMap(
    (ctx: unknown, at) => assetCtxOf(ctx, hasOrderOfPairs ? pairs[at]?.name : undefined) ?? [],
  );
  if (sent.length > 0 && ctxs.length === 0) throw failure();
  return {
    tokens: tokens.map(({ index, name, szDecimals, fullName }) => ({
      index,
      name: visibleName(name),
      szDecimals,
      fullName: fullName ? visibleName(fullName) : null,
    })),
    pairs,
    ctxs,
  };
}

/** `pair` names it where it does not name itself. */
function assetCtxOf(ctx: unknown, pair: string | undefined): SpotAssetCtx | null {
  if (!isRecord(ctx)) return null;
  const coin = isText(ctx.coin) ? ctx.coin : pair;
  const { markPx, prevDayPx, dayNtlVlm, circulatingSupply } = ctx;
  const midPx = ctx.midPx ?? null;
  const isReadable =
    isAmount(markPx) &&
    isAmount(prevDayPx) &&
    isAmount(dayNtlVlm) &&
    (midPx === null || isAmount(midPx));
  if (!coin || !isReadable) return null;
  return {
    coin,
    markPx: Number(markPx),
    midPx: midPx === null ? null : Number(midPx),
    prevDayPx: Number(prevDayPx),
    dayNtlVlm: Number(dayNtlVlm),
    circulatingSupply: isAmount(circulatingSupply) ? Number(circulatingSupply) : undefined,
  };
}
