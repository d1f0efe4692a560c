import { createContext, useContext, type ReactNode } from 'react';
import type { ScreenGate } from './screenGate';
import { useScreenFocusGate } from './useScreenFocusGate';

const ScreenHoldContext = createContext<ScreenGate | null>(null);

/**
 * Holds live figures of a tab's screen still while it is behind another one. Tab screens stay
 * mounted, and drawing what nobody sees would take time from the screen in front.
 */
export function ScreenHoldProvider({ children }: { children: ReactNode }) {
  const gate = useScreenFocusGate();
  return <ScreenHoldContext value={gate}>{children}</ScreenHoldContext>;
}

/** The gate of the screen around; null where nothing is held. */
export function useScreenHold(): ScreenGate | null {
  return useContext(ScreenHoldContext);
}
