import { createContext } from 'react';

/** For so long after the page moved by itself, a tap may be meant for what stood there before. */
export const PAGE_REST_MS = 400;

/** For buttons that must not be hit by accident. Outside a page that scrolls nothing moves. */
export const PageMotion = createContext<{ hasJustMoved: () => boolean }>({
  hasJustMoved: () => false,
});
