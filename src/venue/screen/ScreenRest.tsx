import { createContext, useContext, useState, type ReactNode } from 'react';
import { useScreenFocusChange } from './useScreenFocusChange';

const ScreenRestContext = createContext(false);

/**
 * Ends the live feeds of a page while another one covers it. What they told last stays on screen,
 * and they start afresh when the page is in front again.
 */
export function ScreenRest({ children }: { children: ReactNode }) {
  const [isCovered, setIsCovered] = useState(false);
  useScreenFocusChange((focused) => setIsCovered(!focused));
  return <ScreenRestContext value={isCovered}>{children}</ScreenRestContext>;
}

export const useIsResting = (): boolean => useContext(ScreenRestContext);
