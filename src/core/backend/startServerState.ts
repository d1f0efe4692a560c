import { focusManager, notifyManager } from '@tanstack/react-query';
import { appState } from '@/platform/appState';
import { queryClient } from '../cache/queryClient';
import { repeatFailed, rereadUntilAnswered } from '../cache/rereadUntilAnswered';
import { onBackendBack } from './backendBack';

/** Boot step: the cache follows the app into the foreground and tells its changes in microtasks. */
export function startServerState(): void {
  focusManager.setEventListener((setFocused) => appState.subscribe(setFocused));
  notifyManager.setScheduler(microtaskScheduler);
  rereadUntilAnswered(queryClient);
  onBackendBack(() => repeatFailed(queryClient));
}

/** Not on a timer: those are what a phone holds back. */
export const microtaskScheduler = (task: () => void): void => queueMicrotask(task);
