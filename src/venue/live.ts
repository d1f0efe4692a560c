import { createStore, type StoreApi } from 'zustand/vanilla';

/** A store to those who only look. */
export type ReadableStore<T> = Pick<StoreApi<T>, 'getState' | 'getInitialState' | 'subscribe'>;

/**
 * Something of the venue that is kept current while somebody looks at it. Making one costs
 * nothing; it may be started again after it was ended.
 */
export interface Live<T> {
  readonly state: ReadableStore<T>;
  /** Answers what ends it. */
  start(): () => void;
}

/**
 * Follows what belongs to one coin, from `initial` on at each start. Without a coin it stays there.
 * What is `known` before the first start stands in the first picture.
 */
export function createLive<T>(
  coin: string,
  initial: T,
  follow: (publish: (value: T) => void) => () => void,
  known: T = initial,
): Live<T> {
  const state = createStore<T>(() => known);
  const publish = (value: T) => state.setState(value, true);
  return {
    state,
    start() {
      publish(initial);
      return coin ? follow(publish) : () => {};
    },
  };
}
