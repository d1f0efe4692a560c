import type { SpotMeta as SentMeta, SpotToken as SentToken } from '@contract/venue';
import { isString, isText, listOf, recordOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { visibleName } from '@/lib/visibleName';
import { accept, asSent, isAmount, isIndex, readableRows, unrecognized } from '../answers';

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
  index: (index) => index === USDC_TOKEN_INDEX,
  tokenId: (id) => isString(id) && /^0x[0-9a-f]{32}$/.test(id),
});

/** Without the pairs that cannot be read: nobody may be kept from all coins by a new kind of pair. */
export function parseSpotUniverse(answer: unknown): SpotPair[] {
  const what = 'spotMeta universe';
  const { tokens, universe } = isRecord(answer) ? answer : {};
  const decimals = new Map(
    readableRows(tokens, asSent(isSized), what).map(({ index, szDecimals }) => [index, szDecimals]),
  );
  const pairs = readableRows(
    universe,
    (row): SpotPair | null => {
      if (!isPair(row)) return null;
      const [baseToken, quoteToken] = row.tokens;
      const szDecimals = decimals.get(baseToken);
      if (szDecimals === undefined) return null;
      return { index: row.index, name: row.name, baseToken, quoteToken, szDecimals };
    },
    what,
  );
  // An order names its pair by the index alone.
  if (new Set(pairs.map(({ index }) => index)).size < pairs.length) throw unrecognized(what);
  return pairs;
}

const isSized = recordOf<Pick<SentToken, 'index' | 'szDecimals'>>({
  index: isIndex,
  szDecimals: isIndex,
});

const isPair = recordOf<SentMeta['universe'][number]>({
  name: isText,
  index: isIndex,
  tokens: (pair) => Array.isArray(pair) && pair.length === 2 && pair.every(isIndex),
});

/** A context that cannot be read is left out; the answer counts as long as one can be. */
export function parseSpotMetaAndAssetCtxs(answer: unknown): SpotMetaAndAssetCtxs {
  const failure = () => unrecognized('spotMetaAndAssetCtxs');
  if (!Array.isArray(answer) || answer.length !== 2) throw failure();
  const [meta, sent] = answer as [unknown, unknown];
  const pairs = parseSpotUniverse(meta);
  const { tokens, universe } = meta as SentMeta;
  if (!Array.isArray(sent)) throw failure();
  const hasOrderOfPairs = sent.length === universe.length;
  const ctxs = sent.flatMap(
    (ctx: unknown, at) => assetCtxOf(ctx, hasOrderOfPairs ? universe[at] : undefined) ?? [],
  );
  if (sent.length > 0 && ctxs.length === 0) throw failure();
  return {
    tokens: tokens.filter(isNamed).map(({ index, name, szDecimals, fullName }) => ({
      index,
      name: visibleName(name),
      szDecimals,
      fullName: fullName ? visibleName(fullName) : null,
    })),
    pairs,
    ctxs,
  };
}

const isNamed = (token: SentToken): boolean => isSized(token) && isText(token.name);

/** `pair` names it where it does not name itself. */
function assetCtxOf(ctx: unknown, pair: unknown): SpotAssetCtx | null {
  if (!isRecord(ctx)) return null;
  const coin = [ctx.coin, isRecord(pair) && pair.name].find(isText);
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
