import { useSpotAutoSweep } from '@/funds/transfers/useSpotAutoSweep';

/** Takes USDC that lies idle in Spot to Perps, or asks whether it should. */
export function SpotSweeper() {
  useSpotAutoSweep(true);
  return null;
}
