import type { AccountInfo } from '../account/accountInfo';
import type { InfoReadOptions } from '../connection/infoReads';
import {
  parseSpotMeta,
  parseSpotMetaAndAssetCtxs,
  parseSpotUniverse,
  parseUsdcSpotToken,
} from './spotMeta';

/** Tokens and pairs of the network on which the user has their spot balances. */
export function createSpotMetaReads({ postAccountInfo }: Pick<AccountInfo, 'postAccountInfo'>) {
  const read =
    <T>(type: string, parse: (answer: unknown) => T) =>
    async (options?: InfoReadOptions): Promise<T> =>
      parse(await postAccountInfo({ type }, options));
  return {
    fetchSpotMeta: read('spotMeta', parseSpotMeta),
    /** "USDC:0x…", as a signed transfer names it. */
    fetchUsdcSpotToken: read('spotMeta', parseUsdcSpotToken),
    fetchSpotUniverse: read('spotMeta', parseSpotUniverse),
    fetchSpotMetaAndAssetCtxs: read('spotMetaAndAssetCtxs', parseSpotMetaAndAssetCtxs),
  };
}
