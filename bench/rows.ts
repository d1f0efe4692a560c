import type { Bench } from './bench';

const benches: Bench[] = [
  // Exactly one: a price redraws the row that shows it, and no other.
  { name: 'rows-per-price', mark: 1, measure: rowsPerPrice },
];

export default benches;

/** Rows drawn for each price that changed, in a list of 200, as its own test counts them. */
async function rowsPerPrice(): Promise<number> {
  const { startVitest } = await import('vitest/node');
  const vitest = await startVitest('test', ['src/ui/priceList.test.tsx'], {
    project: 'screens',
    watch: false,
    reporters: [{}],
  });
  const drawn = vitest.state
    .getTestModules()
    .flatMap(({ children }) => [...children.allTests()])
    .map((test) => test.meta().drawnPerPrice);
  await vitest.close();
  return drawn[0] ?? NaN;
}
