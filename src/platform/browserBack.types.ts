/**
 * Tells the path that a browser's Back or Forward button leads to, before the page there is drawn.
 * The answer ends it.
 */
export type OnBrowserBack = (handler: (path: string) => void) => () => void;
