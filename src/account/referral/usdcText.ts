import { fmtUsd } from '@/lib/numberFormat';

/** An amount whose currency stands beside it. */
export const usdcText = (amount: number): string => fmtUsd(amount).replace('$', '');
