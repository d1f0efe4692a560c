import type { ReactNode, Ref } from 'react';

export interface PageCalls {
  /** Calls a function that the page has defined on its window; before it has, nothing happens. */
  call: (name: string, ...args: readonly unknown[]) => void;
}

export interface PageFrameProps {
  ref?: Ref<PageCalls>;
  /** A whole page, as text. */
  html: string;
  /** Stands in front of the addresses in the page. */
  baseUrl?: string;
  /** For a screen reader. */
  label: string;
  /** What the page itself has posted. Messages from elsewhere never come here. */
  onMessage: (text: string) => void;
  /** Where the page has gone. A browser does not tell. */
  onNavigate?: (url: string) => void;
}

/** A page that the app has written, cut off from all that the app keeps. Its parent fills the room. */
export type PageFrameView = (props: PageFrameProps) => ReactNode;
