import { clamp } from '@/lib/clamp';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { MINUS } from '@/lib/numberFormat';

const MOST_DECIMALS = 6;

/** Writes a number with exactly so many decimals. */
export type WriteFixed = (value: number, decimals: number) => string;

/** With the signs that a language puts between the digits. */
export function fixedDecimals(language: string): WriteFixed {
  const sample = new Intl.NumberFormat(language, { minimumFractionDigits: 1 }).format(11_111.5);
  const [thousands = ',', point = '.'] = sample.match(/\D/g) ?? [];
  return (value, decimals) => {
    if (!Number.isFinite(value)) return '—';
    const places = clamp(Math.trunc(decimals), 0, MOST_DECIMALS);
    const text = groupedDecimal(Math.abs(value), places);
    const isNegative = value < 0 && /[1-9]/.test(text);
    const signs = text.replace(/[,.]/g, (sign) => (sign === ',' ? thousands : point));
    return (isNegative ? MINUS : '') + signs;
  };
}
