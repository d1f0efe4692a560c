import { attempt } from '../attempt';
import { queryClient } from '../cache/queryClient';
import { CONNECTIVITY_KEY, isBackendReachable } from './connectivity';

/** Told when the health probe succeeds again after it did not. Answers the removal. */
export function onBackendBack(listener: () => void): () => void {
  const isReachable = () =>
    isBackendReachable(queryClient.getQueryState<boolean>(CONNECTIVITY_KEY));
  let wasReachable = isReachable();
  return queryClient.getQueryCache().subscribe(({ query }) => {
    if (query.queryKey[0] !== CONNECTIVITY_KEY[0]) return;
    const isBack = !wasReachable && isReachable();
    wasReachable = isReachable();
    // Not while the cache is still telling of the probe.
    if (isBack) queueMicrotask(() => attempt(listener));
  });
}
