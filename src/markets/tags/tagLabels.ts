import type { MarketCategory } from './marketTags';

/** Keys of the `qel` texts. */
export const MARKET_CATEGORY_LABEL_KEY = {
  crypto: 'markets.catCrypto',
  stock: 'markets.catStocks',
  etf: 'markets.catEtfs',
  preipo: 'markets.catPreIpo',
  index: 'markets.catIndices',
  commodity: 'markets.catCommodities',
  fx: 'markets.catFx',
  rates: 'markets.catRates',
  other: 'markets.catOther',
} as const satisfies Record<MarketCategory, string>;

export const MARKET_REGION_LABEL_KEY = {
  US: 'markets.regionUS',
  KR: 'markets.regionKR',
  JP: 'markets.regionJP',
  CN: 'markets.regionCN',
  TW: 'markets.regionTW',
  BR: 'markets.regionBR',
  UK: 'markets.regionUK',
  EU: 'markets.regionEU',
  NL: 'markets.regionNL',
  NO: 'markets.regionNO',
} as const;

type LabelledRegion = keyof typeof MARKET_REGION_LABEL_KEY;
type RegionLabelKey = (typeof MARKET_REGION_LABEL_KEY)[LabelledRegion];

/** A region without a label is called by its code. */
export const marketRegionLabel = (
  region: string,
  translate: (key: RegionLabelKey) => string,
): string =>
  Object.hasOwn(MARKET_REGION_LABEL_KEY, region)
    ? translate(MARKET_REGION_LABEL_KEY[region as LabelledRegion])
    : region;
