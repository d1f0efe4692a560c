import { splitSymbol } from '@/lib/priceFormat';
import { marketSession, marketTagsFor } from '../tags/marketCategory';
import type { MarketTagTable } from '../tags/marketTags';

/** For markets of this dex of which nothing else is known. */
const KNOWN_DEX = 'xyz';
const US_TICKERS: ReadonlySet<string> = new Set(
  (
    'TSLA NVDA HOOD INTC PLTR COIN META AAPL MSFT ORCL GOOGL AMZN AMD MU SNDK MSTR CRCL NFLX ' +
    'COST LLY TSM RIVN BABA GME HIMS DKNG LITE BX MRVL RKLB ZM EBAY ARM ASML BB DELL IBM AVGO ' +
    'NOW NBIS WDC NOK BE QCOM AMAT GEV IREN NET CRWD RDDT AAOI MRNA CRWV USAR BMNR SOXL MAGS ' +
    'XLE SMH XBI URNM EWY EWJ EWZ EWT'
  ).split(' '),
);

/** Whether a market follows something that is traded on the US exchanges. */
export function isUsEquitySymbol(symbol: string, tags?: MarketTagTable | null): boolean {
  const { dex, base } = splitSymbol(symbol);
  if (!dex || !base) return false;
  const { session, category } = marketTagsFor(symbol, tags);
  if (session || category) return marketSession(symbol, tags) === 'us-equity';
  return dex === KNOWN_DEX && US_TICKERS.has(base.toUpperCase());
}
