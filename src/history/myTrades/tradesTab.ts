/** In the order of the tabs. */
export const TRADES_TABS = ['openOrders', 'orders', 'positions', 'trades'] as const;
export type TradesTab = (typeof TRADES_TABS)[number];

/** The past orders for whatever names no tab by its number. */
export function tabFromParam(param: string | string[] | undefined): TradesTab {
  const named = typeof param === 'string' && /^\d$/.test(param) ? Number(param) : NaN;
  return TRADES_TABS[named] ?? 'orders';
}
