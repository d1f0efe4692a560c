import { createContext } from 'react';
import type { Edges } from '@/platform/measureEdges.types';

/** What a page that scrolls tells the lists on it. */
export interface PageWindow {
  /** Where the part of the page that is seen begins and ends. */
  measure: (onMeasured: (edges: Edges) => void) => void;
  /** Calls after each movement of the page, and after each change of its size. Answers what ends it. */
  watch: (onMoved: () => void) => () => void;
}

/** Null outside such a page. */
export const PageWindowContext = createContext<PageWindow | null>(null);
