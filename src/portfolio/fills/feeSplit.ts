import { dStr, dSub, type ExactDecimal } from '@/lib/exactDecimal';

/** Who took how much, as decimal texts. */
export interface FeeSplit {
  venue: string;
  builder: string;
  total: string;
}

export const feeSplit = (total: ExactDecimal, builder: ExactDecimal): FeeSplit => ({
  venue: dStr(dSub(total, builder)),
  builder: dStr(builder),
  total: dStr(total),
});

export const feeTokenOf = ({ feeToken }: { feeToken: string }): string => feeToken || 'USDC';

/** The venue also writes the token with its id behind it. None at all is USDC too. */
export const isUsdcToken = (token: string | null | undefined): boolean =>
  !token || token === 'USDC' || token.startsWith('USDC:');
