import type { WithdrawalTerms } from './review';

interface Route {
  name: string;
}

/** What the page of a withdrawal's details is told, until the backend knows of it. */
export interface WithdrawalHandOff {
  dest: string;
  amount: string;
  network: string;
  /** Epoch milliseconds. */
  at: string;
  fee?: string;
}

export const handOffOf = (
  { destination: dest, amountUsdc: amount, network }: WithdrawalTerms,
  at: number,
  fee?: string,
): WithdrawalHandOff => ({ dest, amount, network, at: String(at), ...(fee && { fee }) });

/**
 * The pages that lie behind each other once a withdrawal has left: its details, and under them the
 * history in place of the pages that led here. Nobody comes back to a slide that has been made.
 */
export function withdrawnStack<Behind extends Route>(
  routes: readonly Behind[],
  params: WithdrawalHandOff,
) {
  const entry = routes.findLastIndex(({ name }) => name === 'qwithdraw');
  const behind = routes
    .slice(0, entry >= 0 ? entry : undefined)
    .filter(({ name }) => name !== 'qwithdraw-confirm');
  const left = [{ name: 'qwithdraw-history' }, { name: 'qwithdraw-detail', params }];
  return { index: behind.length + 1, routes: [...behind, ...left] };
}
