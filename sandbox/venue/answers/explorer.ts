/*
 * Answers the explorer's request for the details of a user with the latest transactions of that
 * account, newest first.
 */
import type { ExplorerAnswer } from '@contract/venue';
import { address, MISFIT, oneOf, record } from '../requests/shape';
import type { World } from '../world/world';
import { accountOrBlank } from './info';

const MOST_TRANSACTIONS = 300;

const userDetails = record({ type: oneOf('userDetails'), user: address });

/** Undefined: the explorer cannot read the request. */
export function answerExplorer(world: World, body: unknown): ExplorerAnswer | undefined {
  const ask = userDetails(body);
  if (ask === MISFIT) return undefined;
  // `slice` makes a copy, so `reverse` leaves the account's own list in order.
  const txs = accountOrBlank(world, ask.user).transactions.slice(-MOST_TRANSACTIONS).reverse();
  return { type: ask.type, txs };
}
