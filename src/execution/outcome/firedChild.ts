import { dec, dStr } from '@/lib/exactDecimal';
import { dexOf } from '@/lib/venueCoin';
import type { UserFill } from '@/venue/history/fills';
import { fetchFrontendOpenOrders, fetchUserFillsHistory } from '@/venue/userAccount';
import type { FiredChild } from './orderResult';

/** What the order became that a fired trigger placed. Never throws: it may also stay unknown. */
export async function readFiredConditionalChild(
  user: string,
  symbol: string,
  oid: number,
): Promise<FiredChild> {
  try {
    const [openOrders, fills] = await Promise.all([
      fetchFrontendOpenOrders(user, dexOf(symbol) ?? ''),
      fetchUserFillsHistory(user),
    ]);
    return classifyFiredConditionalChild(oid, openOrders, fills);
  } catch {
    return { state: 'unknown' };
  }
}

export function classifyFiredConditionalChild(
  oid: number,
  openOrders: readonly { oid: number }[],
  fills: readonly Pick<UserFill, 'oid' | 'px' | 'sz'>[],
): FiredChild {
  if (openOrders.some((row) => row.oid === oid)) return { state: 'resting' };
  const own = fills.filter((fill) => fill.oid === oid && fill.sz > 0 && fill.px > 0);
  if (own.length === 0) return { state: 'unknown' };
  const size = own.reduce((sum, { sz }) => sum + sz, 0);
  const value = own.reduce((sum, { sz, px }) => sum + sz * px, 0);
  return { state: 'filled', avgPx: tenFigures(value / size), totalSz: tenFigures(size) };
}

const tenFigures = (value: number): string => dStr(dec(value.toPrecision(10)));
