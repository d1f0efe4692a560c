import { fmtNum } from '@/lib/numberFormat';

const MOST_DECIMALS = 8;

export const fmtTokenAmount = (amount: number): string => fmtNum(amount, MOST_DECIMALS);
