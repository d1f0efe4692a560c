import { fmtPriceFor } from '@/lib/priceFormat';
import { timesAsLong, type Bench } from './bench';

const benches: Bench[] = [
  // Lists write hundreds of prices a second; a platform formatter made anew costs about 150.
  { name: 'price-format', mark: 10, measure: priceFormat },
];

export default benches;

function priceFormat(): number {
  const prices = Array.from({ length: 10_000 }, (_, i) => 1.002 ** i * 0.001);
  return timesAsLong(
    () => prices.forEach((price) => fmtPriceFor(price, 3)),
    () => prices.forEach((price) => price.toFixed(2)),
  );
}
