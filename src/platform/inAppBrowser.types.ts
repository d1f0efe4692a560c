/**
 * Opens a page above the app. Resolves when the user is back, also when no page has opened, with the
 * platform's own word for what has happened. Only a developer can make something of it.
 */
export type OpenInAppBrowser = (url: string) => Promise<string>;
