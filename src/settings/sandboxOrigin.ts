/** Text by which a test tells a build that holds sandbox code from one that does not. */
export const SANDBOX_MARKER = 'vorlo-sandbox-build-only';

/** Of the page as it was opened: the router soon gives it another address. */
const opened = new URLSearchParams(typeof location === 'undefined' ? '' : location.search);

/** What the address of the page asks of this browser tab (`/?sandbox=8123`), which keeps it. */
function askedOfTab(name: string, form: RegExp): string | null {
  if (typeof sessionStorage === 'undefined') return null;
  const key = `${SANDBOX_MARKER}.${name}`;
  const asked = opened.get(name);
  if (asked && form.test(asked)) sessionStorage.setItem(key, asked);
  return sessionStorage.getItem(key);
}

/**
 * The sandbox that this browser tab talks to. The page's address may name another port, so that
 * tests run side by side, each with a sandbox of its own.
 */
export function sandboxOrigin(builtIn: string | undefined): string | undefined {
  const port = askedOfTab('sandbox', /^\d{2,5}$/);
  return port ? `http://127.0.0.1:${port}` : builtIn;
}

/** `/?card=rows` offers to buy by card, `/?card=checkout` to do so within the app. */
export const sandboxCardOffer = (): string | null => askedOfTab('card', /^(rows|checkout|off)$/);

/** `/?older=on` shows the older screens, `/?older=preview` does so in a preview build. */
export const sandboxOlder = (): string | null => askedOfTab('older', /^(on|preview|off)$/);

/** `/?wallets=on` offers to sign in with a wallet app. */
export const sandboxWallets = (): boolean => askedOfTab('wallets', /^(on|off)$/) === 'on';

/** `/?text=1.3` draws texts as a phone does on which they are set to be so much larger. */
export const sandboxTextSize = (): number => Number(askedOfTab('text', /^[12](\.\d+)?$/) ?? 1);
