import { UserError } from '@/i18n/userError';
import { isWholeNumber } from '@/lib/wholeNumber';

/** A spot pair's asset id is this and its index. */
export const SPOT_ASSET_ID_BASE = 10_000;

export type AssetClass = 'perp' | 'spot';

/** What the app knows of the venue's markets, from two lists that are read apart. */
export interface KnownAssets {
  perpAssetIds: ReadonlySet<number>;
  spotIndexes: ReadonlySet<number>;
}

type ResolvedClass = AssetClass | 'ambiguous' | 'unknown';

export class AssetClassMismatchError extends UserError {
  override name = 'AssetClassMismatchError';
  readonly retryable = true;

  constructor(
    readonly assetId: number,
    readonly expected: AssetClass,
    readonly got: ResolvedClass,
  ) {
    const market = expected === 'perp' ? 'Perps' : 'Spot';
    const unknown = got === 'unknown';
    const found = unknown
      ? `not in the app's ${market} metadata`
      : `not a ${market} market by the app's metadata`;
    super(
      unknown ? `marketNotIn${market}Meta` : `marketNot${market}`,
      `This market is ${found} — nothing was signed. Refresh and try again.`,
    );
  }
}

/** Perpetual and spot ids share one number range: a spot order must not reach a perpetual. */
export function assertAssetClass(assetId: number, expected: AssetClass, known: KnownAssets): void {
  const got = resolveAssetClass(assetId, known);
  if (got !== expected) throw new AssetClassMismatchError(assetId, expected, got);
}

export function resolveAssetClass(
  assetId: number,
  { perpAssetIds, spotIndexes }: KnownAssets,
): ResolvedClass {
  if (!isWholeNumber(assetId)) return 'unknown';
  const isPerp = perpAssetIds.has(assetId);
  const isSpot = assetId >= SPOT_ASSET_ID_BASE && spotIndexes.has(assetId - SPOT_ASSET_ID_BASE);
  if (isPerp && isSpot) return 'ambiguous';
  if (isPerp) return 'perp';
  return isSpot ? 'spot' : 'unknown';
}

export const spotAssetId = (pairIndex: number): number =>
  SPOT_ASSET_ID_BASE + checkedIndex(pairIndex);

/** The first pair alone is known to the venue by its name. */
export const spotWireCoin = (pairIndex: number): string =>
  checkedIndex(pairIndex) === 0 ? 'PURR/USDC' : `@${pairIndex}`;

function checkedIndex(pairIndex: number): number {
  if (isWholeNumber(pairIndex)) return pairIndex;
  throw new Error(`spot pair index ${pairIndex} is not a non-negative integer`);
}
