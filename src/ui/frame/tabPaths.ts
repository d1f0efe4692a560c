/** The addresses of the tabs. */
export const TAB_PATHS: readonly string[] = ['/qhome', '/qmarkets', '/qfutures', '/qassets'];
