import { focusManager, type Query, type QueryClient } from '@tanstack/react-query';
import { isRecord } from '@/lib/record';
import { sureTimeout } from '../timers/sureTimers';

/** After the first failure. Each pause is twice the last one. */
const FIRST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 30_000;

/**
 * What has failed is read again for as long as somebody looks at it, however rarely it is read
 * otherwise. In the background nothing is: the return to the front has it read.
 */
export function rereadUntilAnswered(client: QueryClient): () => void {
  /** How often a query has failed in a row. */
  const failures = new WeakMap<Query, number>();

  const endWatch = client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated') return;
    const query = event.query as Query;
    if (event.action.type === 'success') failures.delete(query);
    if (event.action.type !== 'error') return;
    const count = (failures.get(query) ?? 0) + 1;
    failures.set(query, count);
    const pauseMs = Math.min(LONGEST_PAUSE_MS, FIRST_PAUSE_MS * 2 ** (count - 1));
    sureTimeout(
      () => {
        if (failures.get(query) === count && focusManager.isFocused()) repeat(client, query);
      },
      // By chance a little earlier: not all phones ask in the same second.
      pauseMs * (1 - Math.random() / 4),
    );
  });
  const endFocus = focusManager.subscribe((isFocused) => {
    if (isFocused) repeatFailed(client);
  });
  return () => {
    endWatch();
    endFocus();
  };
}

/** Reads again at once what has failed and is still looked at. */
export const repeatFailed = (client: QueryClient): void => repeat(client);

function repeat(client: QueryClient, only?: Query) {
  const predicate = (query: Query) =>
    (!only || query === only) && query.state.status === 'error' && mayRepeat(query);
  void client.refetchQueries({ type: 'active', predicate }, { cancelRefetch: false });
}

/** Not where the answer was a clear no, or where all who look at it want one try alone. */
function mayRepeat({ observers, state: { error } }: Query): boolean {
  const isRefused = isRecord(error) && error.retryable === false;
  return !isRefused && observers.some(({ options }) => options.retry !== false);
}
