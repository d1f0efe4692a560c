import { MONTHS } from './receiptsLine';

/** "2026-06-10T17:55:00Z" reads "Jun 10, 17:55", as it is written there. */
export function fmtFillTime(iso: string): string {
  if (iso.length < 16) return iso;
  const month = MONTHS[Number(iso.slice(5, 7)) - 1] ?? '?';
  return `${month} ${iso.slice(8, 10)}, ${iso.slice(11, 16)}`;
}
