import type { ServerMarketRow } from '@contract/backend';
import { changeFromPrevDay } from './dayChange';

/** A perpetual market in a list. What is not known is absent, never 0. */
export interface AssetRow {
  symbol: string;
  name: string;
  /** Its builder dex; absent on the main one. */
  dex?: string;
  szDecimals?: number;
  price: number;
  change24hPct: number;
  /** 24 hours ago. */
  prevDayPx?: number;
  /** Per hour, as a fraction. */
  fundingRate?: number;
  /** Of 24 hours, in USD. */
  volume?: number;
  /** In USD. */
  openInterest?: number;
  maxLeverage?: number;
  isFavorite: boolean;
}

export const symbolOf = ({ symbol }: AssetRow): string => symbol;

export function marketToAssetRow(
  market: ServerMarketRow,
  favorites: ReadonlySet<string>,
  liveMid?: number,
): AssetRow {
  const { symbol, name, dex, szDecimals, maxLeverage } = market;
  const listed = { price: Number(market.price), change24hPct: Number(market.change24hPct) };
  const prevDayPx = impliedPrevDayPx(listed);
  const fundingRate = knownNumber(market.fundingRate);
  const volume = knownNumber(market.volume24h);
  const openInterest = knownNumber(market.openInterest);
  return {
    symbol,
    name,
    ...(dex && { dex }),
    ...(typeof szDecimals === 'number' && { szDecimals }),
    ...(liveMid === undefined ? listed : atMid(listed, prevDayPx, liveMid)),
    ...(prevDayPx > 0 && { prevDayPx }),
    ...(fundingRate !== undefined && { fundingRate }),
    ...(volume !== undefined && { volume }),
    ...(openInterest !== undefined && { openInterest }),
    ...(maxLeverage !== undefined && { maxLeverage }),
    isFavorite: favorites.has(symbol),
  };
}

type ListedPrice = Pick<AssetRow, 'price' | 'change24hPct'>;

/** 0 when the list does not tell. */
function impliedPrevDayPx({ price, change24hPct }: ListedPrice): number {
  const prevDayPx = price > 0 ? price / (1 + change24hPct / 100) : 0;
  return Number.isFinite(prevDayPx) ? prevDayPx : 0;
}

function atMid(listed: ListedPrice, prevDayPx: number, mid: number): ListedPrice {
  const price = mid > 0 ? mid : listed.price;
  const change24hPct = prevDayPx > 0 ? changeFromPrevDay(price, prevDayPx) : listed.change24hPct;
  return { price, change24hPct };
}

/** The empty text stands for what is not known, and would read as 0. */
const knownNumber = (value: string | number | null | undefined): number | undefined =>
  value === undefined || value === null || value === '' ? undefined : Number(value);
