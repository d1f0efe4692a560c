import type { Query } from '@tanstack/react-query';
import {
  runAuthBoundaryIdentityResetters,
  runAuthBoundaryResetters,
} from '@/core/boundaryResetters';
import { queryClient } from '@/core/cache/queryClient';
import { advanceIntentSession } from '@/core/intentSession';
import { runSessionEndTasks } from './sessionEnd';

/**
 * The one point that a sign-out and every change of account pass: nothing private stays in
 * memory. It never fails.
 */
export async function resetPrivateStateAtAuthBoundary(endingToken: string | null): Promise<void> {
  purgePrivateStateSync();
  const tasks = runSessionEndTasks(endingToken);
  await purgePrivateQueries();
  await tasks;
}

/** Runs to its end without a pause, so that no screen sees half of it. */
export function purgePrivateStateSync(): void {
  // First of all: whatever a reset sets off has to find that its user is gone.
  advanceIntentSession();
  runAuthBoundaryIdentityResetters();
  dropPrivateState();
  queryClient.cancelQueries().catch(() => {});
}

/** Again, for what was still being read during the first purge. */
export async function purgePrivateQueries(): Promise<void> {
  await queryClient.cancelQueries().catch(() => {});
  dropPrivateState();
}

function dropPrivateState(): void {
  runAuthBoundaryResetters();
  queryClient.removeQueries({ predicate: isPrivate });
  queryClient.getMutationCache().clear();
}

/** Everything but what anybody may read. */
function isPrivate({ queryKey: [first, second] }: Pick<Query, 'queryKey'>): boolean {
  return (
    first !== 'markets' &&
    first !== 'leaderboard' &&
    !(first === 'hyperliquid' && second === 'markets')
  );
}
