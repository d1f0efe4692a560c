import { createAssetLists } from '@/markets/rows/assetLists';
import type { AssetRow } from '@/markets/rows/assetRow';
import { assetRowAtPrice } from '@/markets/rows/dayChange';
import { sortAssets } from '@/markets/rows/sortAssets';
import { createSteadyRows } from '@/markets/rows/steadyRows';
import { timesAsLong, type Bench } from './bench';

const benches: Bench[] = [
  { name: 'rows-per-price', mark: 4, measure: rowsPerPrice },
  { name: 'prices-to-pages', mark: 10, measure: pricesToPages },
];

export default benches;

/**
 * Rows drawn for each message with the prices of 300 markets, for each row in view: the Markets tab
 * draws more of them than are seen. Its own test counts them.
 */
async function rowsPerPrice(): Promise<number> {
  const { startVitest } = await import('vitest/node');
  const vitest = await startVitest('test', ['src/home/markets/PerpMarkets.test.tsx'], {
    project: 'screens',
    watch: false,
    reporters: [{}],
  });
  const drawn = vitest.state
    .getTestModules()
    .flatMap(({ children }) => [...children.allTests()])
    .flatMap((test) => test.meta().drawnPerPrice ?? []);
  await vitest.close();
  return drawn[0] ?? NaN;
}

/**
 * One message with the prices of 300 markets, until the three pages that are ready are sorted by
 * them, against parsing that message.
 */
function pricesToPages(): number {
  const symbols = Array.from({ length: 300 }, (_, index) => `C${index}`);
  const markets = symbols.map((symbol, index) => ({
    symbol,
    name: symbol,
    price: '100',
    change24hPct: String((index * 7) % 13),
    volume24h: String(1e9 - index),
  }));
  const favorites = new Set<string>();
  const { assets } = createAssetLists()({ markets: markets as never, favorites, mids: new Map() });
  const pages = [1, 2, 3].map(() => createSteadyRows(({ symbol }: AssetRow) => symbol));
  const messages = Array.from({ length: 50 }, (_, round) =>
    JSON.stringify({
      channel: 'allMids',
      data: {
        mids: Object.fromEntries(
          symbols.map((symbol, i) => [symbol, `${90 + ((i * round) % 21)}.5`]),
        ),
      },
    }),
  );

  let turn = 0;
  const sortAll = (text: string) => {
    const { mids } = JSON.parse(text).data as { mids: Record<string, string> };
    turn += 1;
    for (const steady of pages) {
      steady(assets, [turn], (rows) =>
        sortAssets(
          rows.map((row) => assetRowAtPrice(row, Number(mids[row.symbol]))),
          'change',
          'desc',
        ),
      );
    }
  };
  return timesAsLong(
    () => messages.forEach(sortAll),
    () => messages.forEach((text) => JSON.parse(text)),
  );
}
