import { IS_OLDER_PREVIEW } from './olderScreens';
import { IS_SANDBOX } from './sandbox';
import { values, type SettingValues } from './values';

export const authConfig = {
  privyAppId: values.PRIVY_APP_ID ?? '',
  /** Empty: no client id is passed to the login service. */
  privyClientId: values.PRIVY_CLIENT_ID ?? '',
  mode: IS_OLDER_PREVIEW ? 'mock' : (values.AUTH_MODE ?? 'privy'),
  oauthEnabled: true,
  /** Whether whoever keeps the key in a wallet app may sign in with it. */
  externalWalletEnabled: values.EXTERNAL_WALLETS === 'true' || isAskedForInSandbox(),
  oauthProviders: { apple: true, google: true } as Readonly<Record<string, boolean>>,
};

/** A preview build: mock sign-in, sample data, no reports. */
export const PREVIEW = authConfig.mode === 'mock';

export const authMisconfigured = isAuthMisconfigured(values, IS_SANDBOX);

/** A mode that is neither known text counts as missing: guessing "mock" would show invented money. */
export function isAuthMisconfigured(
  { AUTH_MODE = 'privy', PRIVY_APP_ID }: SettingValues,
  sandbox: boolean,
): boolean {
  if (AUTH_MODE === 'mock') return false;
  if (AUTH_MODE !== 'privy') return true;
  return !sandbox && !/^[a-z0-9]{25}$/.test(PRIVY_APP_ID ?? '');
}

function isAskedForInSandbox(): boolean {
  // Only in this form is the module left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    const { sandboxWallets } = require('./sandboxOrigin') as typeof import('./sandboxOrigin');
    return sandboxWallets();
  }
  return false;
}
