import type { Withdrawal } from '@contract/backend';
import { networkOf } from '@/funds/withdraw/history/withdrawalDetail';

/** Of the withdrawals to each destination the first that is listed, without those that got stuck. */
export function recentDestinations<
  Row extends Pick<Withdrawal, 'destAddress' | 'network' | 'state'>,
>(rows: readonly Row[]): Row[] {
  const seen = new Map<string, Row>();
  for (const row of rows) {
    const key = `${networkOf(row)}:${row.destAddress.toLowerCase()}`;
    if (row.state !== 'stuck' && !seen.has(key)) seen.set(key, row);
  }
  return [...seen.values()];
}
