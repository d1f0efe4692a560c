import { fmtSignedUsd, fmtUsd, shownChange } from '@/lib/numberFormat';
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
