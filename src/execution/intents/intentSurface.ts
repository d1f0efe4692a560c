import { IntentSurfaceBusyError } from '../posting/venueErrors';

/** Each names one kind of submission. Some are part of keys on the device: they never change. */
export const ORDER_TICKET_SURFACE = 'order-ticket';
export const SPOT_ORDER_TICKET_SURFACE = 'spot-order-ticket';
export const EARN_INTENT_SURFACE = 'earn:usdc';
export const closeIntentSurface = (symbol: string): string => `close:${symbol}`;
export const marginIntentSurface = (symbol: string): string => `margin:${symbol}`;
export const symbolOpsSurface = (symbol: string): string => `symbolops:${symbol}`;
export const SYMBOL_OPS_WHAT = 'order or setting change for this market';

const held = new Set<string>();

/**
 * Runs the task while nobody else submits on the same surface. A second one is refused at once
 * instead of waiting: what it was about may be settled by the first.
 * @param what the holder in the words of the refusal, like "order"
 */
export async function withExclusiveIntentSurface<Result>(
  surface: string,
  what: string,
  task: () => Promise<Result>,
): Promise<Result> {
  if (held.has(surface)) throw new IntentSurfaceBusyError(what);
  held.add(surface);
  try {
    return await task();
  } finally {
    held.delete(surface);
  }
}

/** For an order of the ticket and a setting of its market: neither may run into the other. */
export const withExclusiveSymbolOps = <Result>(
  symbol: string,
  task: () => Promise<Result>,
): Promise<Result> => withExclusiveIntentSurface(symbolOpsSurface(symbol), SYMBOL_OPS_WHAT, task);

export const isIntentSurfaceBusy = (surface: string): boolean => held.has(surface);

/** While one is, the app must not be restarted. */
export const anyIntentSurfaceBusy = (): boolean => held.size > 0;
