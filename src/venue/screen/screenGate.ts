import { createListeners } from '@/lib/listeners';

/** Whether a screen is in front. */
export interface ScreenGate {
  readonly current: boolean;
  /** Told when the screen comes back to the front, and only then. Answers the removal. */
  subscribe(listener: () => void): () => void;
  set(focused: boolean): void;
}

export function createScreenGate(initial: boolean): ScreenGate {
  let current = initial;
  const { subscribe, tell } = createListeners();
  return {
    get current() {
      return current;
    },
    subscribe,
    set(focused) {
      const opens = focused && !current;
      current = focused;
      if (opens) tell();
    },
  };
}

/** True while the screen of this gate is out of sight. Without a gate nothing is held. */
export const isHeld = (gate: ScreenGate | null | undefined): boolean => !!gate && !gate.current;
