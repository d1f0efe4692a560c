import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { create } from 'zustand';

/** How high the feet of the open pages are, the newest page's last. */
const usePageFeet = create<{ feet: readonly { height: number }[] }>(() => ({ feet: [] }));

/** For the `onLayout` of a page's foot. */
export function usePageFoot() {
  const [height, setHeight] = useState(0);
  useEffect(() => notePageFoot(height), [height]);
  return ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
}

/** Answers what takes it away again. */
function notePageFoot(height: number): () => void {
  const foot = { height };
  usePageFeet.setState(({ feet }) => ({ feet: [...feet, foot] }));
  return () => usePageFeet.setState(({ feet }) => ({ feet: feet.filter((one) => one !== foot) }));
}

/** What floats over the page stands above its foot. 0 without one. */
export const usePageFootHeight = (): number => usePageFeet(({ feet }) => feet.at(-1)?.height ?? 0);
