import { createStore } from 'zustand/vanilla';
import type { ReadableStore } from '../live';
import type { VenueOpenOrders } from './venueOpenOrders';

type Shared = Readonly<Record<string, VenueOpenOrders | undefined>>;

const store = createStore<Shared>(() => ({}));

/** Open orders that one screen reads and others show too, by scope. */
export const sharedOpenOrders: ReadableStore<Shared> = store;

/** Names a user and a set of builder dexes, in whatever order those were given. */
export const openOrdersScopeKey = (user: string, dexes: readonly string[]): string =>
  `${user.toLowerCase()}|${[...new Set(dexes.filter(Boolean))].sort().join(',')}`;

/** Null takes the scope away. */
export function publishSharedOpenOrders(scope: string, orders: VenueOpenOrders | null): void {
  if (orders || store.getState()[scope]) store.setState({ [scope]: orders ?? undefined });
}
