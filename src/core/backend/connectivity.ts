import type { QueryState } from '@tanstack/react-query';

/** The health probe's entry in the server-state cache: whether the backend answered well. */
export const CONNECTIVITY_KEY = ['connectivity'] as const;

/**
 * An entry without data that is tried again counts as pending, no longer as an error: by its
 * status alone a dead backend would come back for a moment with every poll. Its times say nothing:
 * the phone's date may have been off.
 */
export const isFailing = ({
  status,
  data,
  errorUpdateCount,
}: Pick<QueryState, 'status' | 'data' | 'errorUpdateCount'>): boolean =>
  status === 'error' || (data === undefined && errorUpdateCount > 0);

/** True until a probe has told otherwise. */
export const isBackendReachable = (probe: QueryState<boolean> | undefined): boolean =>
  !probe || (!isFailing(probe) && (probe.data ?? true));
