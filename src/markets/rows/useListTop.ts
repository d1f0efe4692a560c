import { useLayoutEffect, useRef, useState, type RefCallback } from 'react';

interface ScrollingList {
  scrollToOffset(target: { offset: number; animated: boolean }): void;
}

/** Brings lists back to their top when the key, such as a search, has changed. Answers their ref. */
export function useListTop(key: unknown): RefCallback<ScrollingList> {
  const [lists] = useState(createListSet);
  const lastKey = useRef(key);
  useLayoutEffect(() => {
    if (lastKey.current === key) return;
    lastKey.current = key;
    lists.showTop();
  }, [lists, key]);
  return lists.register;
}

function createListSet() {
  const lists = new Set<ScrollingList>();
  return {
    register(list: ScrollingList | null) {
      if (!list) return undefined;
      lists.add(list);
      return () => void lists.delete(list);
    },
    showTop: () => lists.forEach((list) => list.scrollToOffset({ offset: 0, animated: false })),
  };
}
