/** What a page's address says under a name. */
export type RouteParam = string | string[] | undefined;

/** Where the name stands more than once, the first counts. */
export const routeText = (param: RouteParam): string | undefined => [param].flat()[0];
