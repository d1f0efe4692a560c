import type { QueryState } from '@tanstack/react-query';

/** The health probe's entry in the server-state cache: whether the backend answered well. */
export const CONNECTIVITY_KEY = ['connectivity'] as const;

/**
 * An entry without data that is tried again counts as pending, no longer as an error: by its
 * status alone a dead backend would come back for a moment with every poll.
 */
export const isFailing = ({
  status,
  errorUpdatedAt,
  dataUpdatedAt,
}: Pick<QueryState, 'status' | 'errorUpdatedAt' | 'dataUpdatedAt'>): boolean =>
  status === 'error' || errorUpdatedAt > dataUpdatedAt;

/** True until a probe has told otherwise. */
export const isBackendReachable = (probe: QueryState<boolean> | undefined): boolean =>
  !probe || (!isFailing(probe) && (probe.data ?? true));
