import { useCallback, useRef, useState } from 'react';
import { attempt } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { useStableCallback } from '../useStableCallback';
import { pressTick } from './pressTick';

interface ActionProgress {
  busy: boolean;
  /** The last action ended without an error. */
  done: boolean;
  error: unknown;
}

export interface ActionState<Args extends unknown[], Result> extends ActionProgress {
  /** Gives nothing when an action runs already, or when this one fails. Never rejects. */
  run: (...args: Args) => Promise<Result | undefined>;
  reset: () => void;
}

export interface ActionOptions {
  haptic?: boolean;
  /** Also when the screen has gone meanwhile, but not when its user has. */
  onError?: (error: unknown) => void;
}

const IDLE: ActionProgress = { busy: false, done: false, error: null };

/** Binds an action to a button: it runs once, however quick the taps. */
export function useAction<Args extends unknown[], Result>(
  action: (...args: Args) => Promise<Result> | Result,
  options: ActionOptions = {},
): ActionState<Args, Result> {
  const [progress, setProgress] = useState(IDLE);
  // Not the state: two taps may come before the screen is drawn again.
  const isRunning = useRef(false);

  // Also when the screen was drawn again, or has gone, while the action ran.
  const reportFailure = useStableCallback((thrown: unknown) =>
    attempt(() => options.onError?.(thrown)),
  );
  const run = useStableCallback(async (...args: Args) => {
    if (isRunning.current) return undefined;
    isRunning.current = true;
    const isSameUser = sessionWatch();
    if (options.haptic) pressTick();
    setProgress({ ...IDLE, busy: true });
    try {
      const result = await action(...args);
      setProgress({ ...IDLE, done: true });
      return result;
    } catch (thrown) {
      setProgress({ ...IDLE, error: thrown ?? new Error('action failed') });
      if (isSameUser()) reportFailure(thrown);
      return undefined;
    } finally {
      isRunning.current = false;
    }
  });
  const reset = useCallback(() => {
    if (!isRunning.current) setProgress(IDLE);
  }, []);

  return { ...progress, run, reset };
}
