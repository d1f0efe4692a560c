import { dAdd, dec, ZERO, type ExactDecimal } from '@/lib/exactDecimal';
import { byCoin } from './byCoin';

export interface FundingEntry {
  /** Epoch milliseconds. */
  time: number;
  coin: string;
  /** Negative when paid. */
  usdc: string;
}

export interface KnownFunding {
  funding?: readonly FundingEntry[] | null;
  /** The list holds everything from this time on. */
  fundingCoveredFromMs?: number | null;
}

/** The funding of a coin after `from` and up to `to`; null where it is not all known. */
export type FundingSum = (coin: string, from: number, to: number) => ExactDecimal | null;

export function fundingIndex({ funding, fundingCoveredFromMs }: KnownFunding): FundingSum {
  if (!funding || fundingCoveredFromMs === undefined || fundingCoveredFromMs === null) {
    return () => null;
  }
  const entries = byCoin(funding);
  return (coin, from, to) =>
    from < fundingCoveredFromMs
      ? null
      : (entries.get(coin) ?? [])
          .filter(({ time }) => from < time && time <= to)
          .reduce((sum, { usdc }) => dAdd(sum, dec(usdc)), ZERO);
}
