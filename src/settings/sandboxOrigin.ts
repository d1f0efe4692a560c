/** Text by which a test tells a build that holds sandbox code from one that does not. */
export const SANDBOX_MARKER = 'vorlo-sandbox-build-only';

const PORT_KEY = `${SANDBOX_MARKER}.port`;

/**
 * The sandbox that this browser tab talks to. The page's address may name another port
 * (`/?sandbox=8123`), which the tab keeps, so that tests run side by side, each with a
 * sandbox of its own.
 */
export function sandboxOrigin(builtIn: string | undefined): string | undefined {
  if (typeof location === 'undefined' || typeof sessionStorage === 'undefined') return builtIn;
  const asked = new URLSearchParams(location.search).get('sandbox');
  if (asked && /^\d{2,5}$/.test(asked)) sessionStorage.setItem(PORT_KEY, asked);
  const port = sessionStorage.getItem(PORT_KEY);
  return port ? `http://127.0.0.1:${port}` : builtIn;
}
