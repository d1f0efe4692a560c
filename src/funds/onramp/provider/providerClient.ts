import type {
  LoginAdapter,
  OnrampCheckout,
  OnrampRequest,
  OnrampTransaction,
} from '@contract/login';
import { API_DEADLINE_MS } from '@/core/timers/deadlines';
import { inTime } from '@/core/timers/inTime';
import { openInAppBrowser } from '@/platform/inAppBrowser';

/** What a purchase needs from outside the app and its backend. */
export interface FiatOnrampProviderClient {
  sign(request: OnrampRequest): Promise<OnrampCheckout>;
  /** Fails for a transaction that the provider does not have. */
  getTransactionStatus(query: {
    transactionId: string;
    useSandbox: boolean;
  }): Promise<OnrampTransaction | void>;
  /** Resolves when the user is back. */
  openBrowser(url: string): Promise<void>;
}

/** Takes the way to the adapter, not the adapter: the login service hands out new ones all the time. */
export const providerClientFromLogin = (
  login: () => Pick<LoginAdapter, 'signOnramp' | 'onrampStatus'>,
): FiatOnrampProviderClient => ({
  sign: (request) => answered(login().signOnramp(request)),
  getTransactionStatus: (query) => answered(login().onrampStatus(query)),
  async openBrowser(url) {
    await openInAppBrowser(url);
  },
});

/** The service's own requests may hang for ever, and a sheet that waits cannot be closed. */
const answered = <T>(answer: Promise<T>): Promise<T> =>
  inTime(answer, API_DEADLINE_MS, () => new Error('The login service did not answer.'));

let registered: FiatOnrampProviderClient | null = null;

/** For whoever holds the login service; null once it has gone. */
export function registerFiatOnrampProviderClient(client: FiatOnrampProviderClient | null): void {
  registered = client;
}

export const getFiatOnrampProviderClient = (): FiatOnrampProviderClient | null => registered;
