import { createContext, useContext } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

/** True below a strip that already stands clear of the phone's own status bar. */
export const BelowStatusStrip = createContext(false);

/** What a page keeps free for the phone's status bar. A sheet is a window of its own: not for it. */
export function useTopInset(): number {
  const { top } = useSafeAreaInsets();
  return useContext(BelowStatusStrip) ? 0 : top;
}
