import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { Live } from './live';
import { useIsResting } from './screen/ScreenRest';

/**
 * Keeps one live object for as long as the screen is there. When any part of `identity` changes,
 * another object takes over in the same drawing: not one frame shows the last market's figures
 * under the new name.
 */
export function useLive<L extends Live<unknown>>(
  identity: readonly unknown[],
  create: (last?: L) => L,
): L {
  const [held, setHeld] = useState(() => ({ identity, live: create() }));
  let { live } = held;
  if (identity.some((part, index) => !Object.is(part, held.identity[index]))) {
    live = create(held.live);
    setHeld({ identity, live });
  }
  const isResting = useIsResting();
  useEffect(() => (isResting ? undefined : live.start()), [live, isResting]);
  return live;
}

export function useLiveState<T>(identity: readonly unknown[], create: () => Live<T>): T {
  return useStore(useLive(identity, create).state);
}
