import { useSyncExternalStore } from 'react';
import { updateService } from '@/platform/updates';

const { isEnabled, onChange, state } = updateService;

const peekPending = (): boolean => isEnabled && state().isPending;
const peekUpdateId = (): string | null => (isEnabled ? state().updateId : null);

/** Whether new code waits for a restart, and which. */
export const useOtaUpdatePending = () => ({
  pending: useSyncExternalStore(onChange, peekPending),
  updateId: useSyncExternalStore(onChange, peekUpdateId),
});
