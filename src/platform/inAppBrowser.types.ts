/** Opens a page above the app. Resolves when the user is back, also when no page has opened. */
export type OpenInAppBrowser = (url: string) => Promise<void>;
