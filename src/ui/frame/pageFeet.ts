import { useEffect, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { create } from 'zustand';

interface PageFeet {
  /** How high the feet of the open pages are, the newest page's last. */
  feet: readonly { height: number }[];
  /** How high the foot of the tab in front is. It stands above the row of tabs. */
  tabFoot: number;
}

const usePageFeet = create<PageFeet>(() => ({ feet: [], tabFoot: 0 }));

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

/** For a tab that comes to the front, and 0 when it goes: tabs stay mounted. */
export const publishTabFoot = (tabFoot: number): void => usePageFeet.setState({ tabFoot });

export const useTabFootHeight = (): number => usePageFeet(({ tabFoot }) => tabFoot);

/** What floats over the page stands above its foot. 0 without one. */
export const usePageFootHeight = (): number => usePageFeet(({ feet }) => feet.at(-1)?.height ?? 0);
