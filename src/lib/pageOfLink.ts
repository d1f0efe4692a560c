/** Under these names a page is told who gets money, how much, and the price and size of an order. */
const MONEY = ['dest', 'network', 'amount', 'px', 'amt'];

/**
 * The page that a link from outside the app names, as a path of the app. A stranger may have written
 * the link: what would fill in a withdrawal or an order is left out. The path is put together anew,
 * because the router decodes a whole link more than once, but takes a path as it stands.
 */
export function pageOfLink(link: string): string {
  const [, page = '', query = ''] =
    /^(?:[a-z][a-z\d+.-]*:)?\/*([^?#]*)\??([^#]*)/i.exec(link) ?? [];
  const params = new URLSearchParams(query);
  for (const name of MONEY) params.delete(name);
  const rest = params.toString();
  return rest ? `/${page}?${rest}` : `/${page}`;
}
