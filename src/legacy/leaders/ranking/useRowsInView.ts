import { useState } from 'react';
import type { ViewToken } from 'react-native';

/** Rows that are only scrolled past do not count. */
const VIEWABILITY = { itemVisiblePercentThreshold: 20, minimumViewTime: 250 };

/** For a scrolling list: which of its rows somebody sees, by their keys. */
export function useRowsInView() {
  const [inView, setInView] = useState<ReadonlySet<string>>(new Set());
  // The list refuses to have any of these replaced.
  const [listProps] = useState(() => ({
    viewabilityConfig: VIEWABILITY,
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: ViewToken[] }) =>
      setInView(new Set(viewableItems.map(({ key }) => key))),
  }));
  return { inView, listProps };
}
