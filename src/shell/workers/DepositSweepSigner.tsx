import { useSweepAutoSign } from '@/funds/deposit/permits/useSweepAutoSign';

/** Has USDC that reached the wallet on Arbitrum taken to the venue. */
export function DepositSweepSigner() {
  useSweepAutoSign(true);
  return null;
}
