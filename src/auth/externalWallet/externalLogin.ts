import type { LoginAdapter, SiweWallet } from '@contract/login';
import { finished } from '@/core/attempt';
import { sessionWatch } from '@/core/intentSession';
import { UserError } from '@/i18n/userError';
import type { Hex } from '@/lib/hex';
import { SIWE_ORIGIN } from '@/settings/externalWallets';
import type { UserRole } from '@/venue/account/identity';
import { fetchUserRole } from '@/venue/userAccount';
import type { ExternalWalletSession } from './externalWalletSession';
import { setExternalWalletSession } from './externalWalletSessions';
import { connectWallet, disconnectSession, personalSignViaSession } from './walletConnection';
import { WALLET_SHORTCUTS, type WalletShortcut } from './walletShortcuts';

const INELIGIBLE = {
  agent: {
    code: 'walletIsAgent',
    message:
      'This address is an API wallet (agent), not a Hyperliquid account. Connect the account it belongs to.',
  },
  vault: {
    code: 'walletIsVault',
    message: 'This address is a vault. Connect the account that owns it.',
  },
  subAccount: {
    code: 'walletIsSubAccount',
    message: 'This address is a sub-account. Connect the master account.',
  },
} as const;

export class ExternalWalletIneligibleError extends UserError {
  override name = 'ExternalWalletIneligibleError';

  constructor(readonly role: keyof typeof INELIGIBLE) {
    super(INELIGIBLE[role].code, INELIGIBLE[role].message);
  }
}

export class ExternalWalletMismatchOnReconnectError extends UserError {
  override name = 'ExternalWalletMismatchOnReconnectError';

  constructor(boundAddress: string) {
    const wallet = `${boundAddress.slice(0, 6)}…${boundAddress.slice(-4)}`;
    super(
      'walletReconnectMismatch',
      `That wallet is a different account. Connect ${wallet}, the wallet this Vorlo account is bound to.`,
      { wallet },
    );
  }
}

export interface WalletLogin extends Pick<LoginAdapter, 'siweMessage'> {
  /** @param onSignedIn runs too when the service lets its user in after this has given up */
  loginWithSiwe: (
    answer: Parameters<LoginAdapter['loginWithSiwe']>[0],
    onSignedIn: () => Promise<void>,
  ) => Promise<void>;
  /** Throws once somebody has signed in by another way. */
  assertNobodySignedIn: () => void;
}

/** Signs in whoever holds the wallet, and answers its address. */
export async function loginWithExternalWallet(
  walletId: string,
  { siweMessage, loginWithSiwe, assertNobodySignedIn }: WalletLogin,
): Promise<Hex> {
  const shortcut = shortcutOf(walletId);
  const session = await connectWallet(shortcut);
  const { address, accountAddress, chainId } = session;
  await orEnd(session, async () => {
    assertEligible(await readRole(address));
    assertNobodySignedIn();
  });
  const wallet: SiweWallet = {
    address: accountAddress,
    chainId: `eip155:${chainId}` as SiweWallet['chainId'],
    connectorType: 'wallet_connect',
    walletClientType: shortcut.clientType,
  };
  const signature = await personalSignViaSession(session, await siweMessage(wallet, SIWE_ORIGIN));
  assertNobodySignedIn();
  // Whoever has been let in stays so; what the device can't keep, they connect once more.
  const keepSession = () => finished(() => setExternalWalletSession(address, session));
  await loginWithSiwe({ signature }, keepSession);
  return address;
}

/** Connects the wallet that an account is bound to once more, without a new sign-in. */
export async function reconnectExternalWallet(
  walletId: string,
  boundAddress: string,
): Promise<ExternalWalletSession> {
  const isSameUser = sessionWatch();
  const session = await connectWallet(shortcutOf(walletId));
  await orEnd(session, () => {
    if (!isSameUser()) throw new Error('Its user has signed out meanwhile.');
    if (session.address === boundAddress.trim().toLowerCase()) return;
    throw new ExternalWalletMismatchOnReconnectError(boundAddress);
  });
  await setExternalWalletSession(session.address, session);
  return session;
}

function shortcutOf(walletId: string): WalletShortcut {
  const shortcut = WALLET_SHORTCUTS.find(({ id }) => id === walletId);
  if (!shortcut) throw new Error('Unknown wallet.');
  return shortcut;
}

/** A wallet that does not pass is not left connected. */
async function orEnd(session: ExternalWalletSession, check: () => unknown): Promise<void> {
  try {
    await check();
  } catch (error) {
    await disconnectSession(session).catch(() => {});
    throw error;
  }
}

const readRole = (address: string): Promise<UserRole> =>
  fetchUserRole(address).catch(() => {
    throw new UserError(
      'walletRoleReadFailed',
      "Couldn't read this account from Hyperliquid just now — nothing was signed. Please try again.",
    );
  });

/** The venue trades for an account alone; one that it has never seen may still become one. */
function assertEligible(role: UserRole): void {
  if (role !== 'user' && role !== 'missing') throw new ExternalWalletIneligibleError(role);
}
