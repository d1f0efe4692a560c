/** Of one row, in points. */
export const TWAP_WHEEL_ROW_H = 40;
/** The chosen one stands in the middle. */
export const TWAP_WHEEL_VISIBLE_ROWS = 5;

/** The row on which a wheel comes to rest. */
export function wheelIndexForOffset(offset: number, count: number): number {
  const row = Math.floor(offset / TWAP_WHEEL_ROW_H + 0.5);
  return Number.isFinite(row) ? Math.max(0, Math.min(row, count - 1)) : 0;
}
