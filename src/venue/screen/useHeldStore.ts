import { useCallback, useState, useSyncExternalStore } from 'react';
import { isHeld } from './screenGate';
import { useScreenHold } from './ScreenHoldProvider';

export interface HeldStoreOptions<T> {
  /** What the value is about. A value of another scope is read at once, held or not. */
  scope?: string;
  /** True while a value is not final yet, for instance still loading: the next one comes through. */
  waiting?: (value: T) => boolean;
  /** False: ignore the hold of the screen. */
  takesPart?: boolean;
}

/**
 * Binds a screen to a store. Behind another screen it keeps what it showed; in front again it
 * reads afresh. `subscribe` must stay the same function, and `read` must give the same object
 * until something has changed.
 */
export function useHeldStore<T>(
  subscribe: (onChange: () => void) => () => void,
  read: () => T,
  { scope = '', waiting, takesPart = true }: HeldStoreOptions<T> = {},
): T {
  const screen = useScreenHold();
  const gate = takesPart ? screen : null;
  const [memory] = useState(createMemory<T>);

  // By identity: another function is another subscription.
  const subscribeHeld = useCallback(
    (onChange: () => void) => {
      const endStore = subscribe(() => {
        if (!isHeld(gate) || !memory.isSettled()) onChange();
      });
      const endGate = gate?.subscribe(onChange);
      return () => {
        endStore();
        endGate?.();
      };
    },
    [subscribe, gate, memory],
  );

  return useSyncExternalStore(subscribeHeld, () =>
    memory.read({ held: isHeld(gate), scope, read, waiting }),
  );
}

interface Reading<T> {
  held: boolean;
  scope: string;
  read: () => T;
  waiting: ((value: T) => boolean) | undefined;
}

function createMemory<T>() {
  let last: { value: T; scope: string; settled: boolean } | null = null;
  return {
    isSettled: () => last?.settled ?? false,
    read({ held, scope, read, waiting }: Reading<T>): T {
      if (held && last?.settled && last.scope === scope) return last.value;
      const value = read();
      last = { value, scope, settled: !waiting?.(value) };
      return value;
    },
  };
}
