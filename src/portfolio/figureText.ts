import { fmtSignedUsd, fmtUsd } from '@/lib/numberFormat';
import type { Figure } from './positionFigures';

/** What stands for sums of money that nobody else is to see, and for figures of a position. */
export const HIDDEN_MONEY = '******';
export const HIDDEN_FIGURE = '****';

/** An amount whose unit stands beside it. */
export const fmtUsdc = (amount: number | null | undefined): string =>
  fmtUsd(amount ?? undefined).replace('$', '');

/** The same of a profit. */
export const fmtProfitUsdc = (amount: number | null | undefined): string =>
  fmtSignedUsd(amount && shownChange(amount)).replace('$', '');

/** To two decimals less than this is nothing. */
const LEAST_SHOWN = 0.005;

/** A profit or its percentage as two decimals tell it: what reads as 0 gets no sign. */
export const shownChange = (figure: number): number =>
  Math.abs(figure) < LEAST_SHOWN ? 0 : figure;

interface FigureTextOptions {
  hidden: boolean;
  mask?: string;
  /** Follows what is no figure of the venue. */
  estLabel: string;
}

export function figureText(
  figure: Figure | null,
  format: (value: number) => string,
  { hidden, mask = HIDDEN_FIGURE, estLabel }: FigureTextOptions,
): string {
  if (hidden) return mask;
  if (!figure) return '—';
  const text = format(figure.value);
  return figure.source === 'estimate' ? `${text} ${estLabel}` : text;
}
