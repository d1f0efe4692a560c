import type { PageCode } from './checkoutPage';

/** Comes with the first checkout: it is as large as a tenth of the app. */
export async function loadPageCode(): Promise<PageCode> {
  // Only in this form is the stand-in left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    return import('../../../../assets/checkout/sandboxPage.json');
  }
  return import('../../../../assets/checkout/page.json');
}
