import { peekMid } from '@/venue/market';
import type { AssetRow } from './assetRow';
import { assetRowAtPrice } from './dayChange';

/** For sorting. The price is only looked at: the order is that of the moment. */
export const atNewestPrice = (row: AssetRow): AssetRow => assetRowAtPrice(row, peekMid(row.symbol));
