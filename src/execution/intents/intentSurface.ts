import { IntentSurfaceBusyError } from '../posting/venueErrors';
import type { OrderOwner } from '../session/orderOwner';

/** Each names one kind of submission. Some are part of keys on the device: they never change. */
export const ORDER_TICKET_SURFACE = 'order-ticket';
export const SPOT_ORDER_TICKET_SURFACE = 'spot-order-ticket';
/** Earn's and that of every transfer between balances: both may move the same USDC. */
export const EARN_INTENT_SURFACE = 'earn:usdc';
export const closeIntentSurface = (symbol: string): string => `close:${symbol}`;
export const marginIntentSurface = (symbol: string): string => `margin:${symbol}`;
export const stopsIntentSurface = (symbol: string): string => `stops:${symbol}`;
export const symbolOpsSurface = (symbol: string): string => `symbolops:${symbol}`;
export const SYMBOL_OPS_WHAT = 'order or setting change for this market';

/** Whose request it is: nobody waits for that of somebody else who was signed in before. */
type SurfaceOwner = Pick<OrderOwner, 'wallet'>;

const held = new Set<string>();

const holdOf = ({ wallet }: SurfaceOwner, surface: string): string =>
  `${wallet.toLowerCase()} ${surface}`;

/**
 * Runs the task while the user submits nothing else on the same surface. A second one is refused at
 * once instead of waiting: what it was about may be settled by the first. Whoever signs out and in
 * again still finds their surfaces held.
 * @param what the holder in the words of the refusal, like "order"
 */
export async function withExclusiveIntentSurface<Result>(
  owner: SurfaceOwner,
  surface: string,
  what: string,
  task: () => Promise<Result>,
): Promise<Result> {
  const hold = holdOf(owner, surface);
  if (held.has(hold)) throw new IntentSurfaceBusyError(what);
  held.add(hold);
  try {
    return await task();
  } finally {
    held.delete(hold);
  }
}

/** For an order of the ticket and a setting of its market: neither may run into the other. */
export const withExclusiveSymbolOps = <Result>(
  owner: SurfaceOwner,
  symbol: string,
  task: () => Promise<Result>,
): Promise<Result> =>
  withExclusiveIntentSurface(owner, symbolOpsSurface(symbol), SYMBOL_OPS_WHAT, task);

export const isIntentSurfaceBusy = (owner: SurfaceOwner, surface: string): boolean =>
  held.has(holdOf(owner, surface));

/** While one is, whoever's it may be, the app must not be restarted. */
export const anyIntentSurfaceBusy = (): boolean => held.size > 0;
