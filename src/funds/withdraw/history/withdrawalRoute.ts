/*
 * Reads a page's route parameters into either an id or a hand-off that findWithdrawalRecord can
 * match against the listed rows.
 */
import { isWithdrawNetwork } from '@/funds/networks/networks';
import { routeText, type RouteParam } from '@/lib/routeParam';
import type { WithdrawHandoff } from './withdrawalDetail';

type Name = 'id' | 'dest' | 'amount' | 'network' | 'at' | 'fee';

/** Which withdrawal a page's address means: one of the backend's list, or one that has just left. */
export function withdrawalOfRoute(params: Partial<Record<Name, RouteParam>>): {
  id: string;
  handoff: WithdrawHandoff | null;
} {
  const read = (name: Name) => routeText(params[name]) ?? '';
  const id = read('id');
  const [dest, amount, network, fee] = [read('dest'), read('amount'), read('network'), read('fee')];
  // Empty text gives 0, so a missing time still passes, and the matching window then starts before
  // 1970; 'soon' gives NaN and voids the hand-off.
  const at = Number(read('at'));
  if (id || !dest || !amount || !Number.isFinite(at)) return { id, handoff: null };
  const handoff = {
    dest,
    amount,
    network: isWithdrawNetwork(network) ? network : 'arbitrum',
    at,
    ...(fee && { fee }),
  } as const;
  return { id, handoff };
}
