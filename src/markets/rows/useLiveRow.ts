import { useRowLiveMark, useRowLiveMid, useRowMid } from '@/venue/prices/useRowPrices';
import type { AssetRow } from './assetRow';
import { assetRowAtPrice, spotRowAtLive, type PricedSpotRow } from './dayChange';

/**
 * A row of a list at its live price. The list says which rows are on screen (`useVisibleRowCoins`,
 * `useOnScreenCoins`); a row alone asks the venue for nothing.
 */
export const useLiveAssetRow = <Row extends AssetRow>(row: Row): Row =>
  assetRowAtPrice(row, useRowMid(row.symbol));

/** The same for a spot pair: its price follows the mid, its change the mark. */
export const useLiveSpotRow = <Row extends PricedSpotRow & { wireCoin: string }>(row: Row): Row =>
  spotRowAtLive(row, useRowLiveMid(row.wireCoin), useRowLiveMark(row.wireCoin));
