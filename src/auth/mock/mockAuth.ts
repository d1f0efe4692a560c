import { createStore } from 'zustand/vanilla';
import { setAuthTokenProvider } from '@/core/backend/authToken';
import { secureStore } from '@/platform/secureStore';
import { tabStore } from '@/platform/tabStore';
import { IS_OLDER_PREVIEW } from '@/settings/olderScreens';
import { isValidatedTypedData } from '@/signing/documents/validatedTypedData';
import { noteNewAuthSessionEpoch, setAgentKeyScope } from '@/signing/keys/agentKeyScope';
import { getAgentWalletStore } from '@/signing/keys/agentWalletStore';
import { mockMainWalletSignature } from '@/signing/keys/mockAgentWalletStore';
import {
  derivePrivateKeyFromSeed,
  privateKeyToAddress,
  signPersonalMessage,
} from '@/signing/keys/privateKey';
import type { AuthContextValue } from '../authContext';
import { purgePrivateQueries, resetPrivateStateAtAuthBoundary } from '../session/boundaryReset';
import { linkPrimaryWallet } from '../wallet/walletLink';

type MockSession = Pick<AuthContextValue, 'status' | 'email' | 'subject' | 'walletAddress'>;

/** A browser forgets its secrets at a reload, and the older screens are reached by their address. */
const device = IS_OLDER_PREVIEW ? tabStore : secureStore;

const ENTRIES = {
  token: 'vorlo.auth.token',
  email: 'vorlo.auth.email',
  wallet: 'vorlo.auth.wallet',
  subject: 'vorlo.auth.subject',
} as const;

export function createMockAuth() {
  const session = createStore<MockSession>(() => ({ status: 'loading' }));
  const signOutOfScreens = () => session.setState({ status: 'unauthenticated' }, true);

  let token: string | null = null;
  let subject: string | null = null;
  let pendingEmail = '';

  /** Answers what ends it. */
  function start(): () => void {
    let isOver = false;
    setAuthTokenProvider(() => token);
    restore(() => isOver).catch(signOutOfScreens);
    return () => {
      isOver = true;
    };
  }

  async function restore(isOver: () => boolean): Promise<void> {
    const names = [ENTRIES.token, ENTRIES.email, ENTRIES.wallet, ENTRIES.subject];
    const [storedToken, email, walletAddress, storedSubject] = await Promise.all(
      names.map((name) => device.get(name)),
    );
    if (isOver()) return;
    if (!storedToken) return signOutOfScreens();
    token = storedToken;
    subject = storedSubject ?? null;
    noteNewAuthSessionEpoch();
    await setAgentKeyScope(subject && walletAddress ? { subject, wallet: walletAddress } : null);
    if (isOver()) return;
    session.setState(
      {
        status: 'authenticated',
        email: email ?? undefined,
        subject: subject ?? undefined,
        walletAddress: walletAddress ?? undefined,
      },
      true,
    );
  }

  async function open(newSubject: string, email: string): Promise<void> {
    const privateKey = derivePrivateKeyFromSeed(newSubject);
    const walletAddress = privateKeyToAddress(privateKey);
    // The backend is asked in this user's name already.
    token = `mock:${newSubject}`;
    subject = newSubject;
    try {
      await linkPrimaryWallet({
        walletAddress,
        provider: 'mock',
        signMessage: async (text) => signPersonalMessage(text, privateKey),
      });
    } catch {
      token = null;
      subject = null;
      throw new Error('Could not establish your session.');
    }
    await device.set(ENTRIES.token, token);
    await device.set(ENTRIES.email, email);
    await device.set(ENTRIES.wallet, walletAddress);
    await device.set(ENTRIES.subject, newSubject);
    noteNewAuthSessionEpoch();
    await setAgentKeyScope({ subject: newSubject, wallet: walletAddress });
    session.setState({ status: 'authenticated', email, subject: newSubject, walletAddress }, true);
  }

  const operations = {
    async beginEmailLogin(email) {
      pendingEmail = email.trim().toLowerCase();
    },
    async completeEmailLogin(code) {
      if (!pendingEmail) throw new Error('Enter your email first.');
      if (!/^\d{4,8}$/.test(code.trim())) throw new Error('Enter the code we sent you.');
      await open(`email:${pendingEmail}`, pendingEmail);
    },
    async loginWithOAuth(provider) {
      const email = `${provider}.user@preview.invalid`;
      await open(`oauth:${provider}`, email);
      return email;
    },
    async loginWithExternalWallet() {
      throw new Error('Connecting a wallet is not available in mock mode.');
    },
    async signTypedData(document) {
      if (!isValidatedTypedData(document)) {
        throw new Error(
          "Refusing to sign: typed data was not validated against this app's intent.",
        );
      }
      return mockMainWalletSignature();
    },
    async signMessage(text) {
      if (!subject) throw new Error('No wallet available to sign.');
      return signPersonalMessage(text, derivePrivateKeyFromSeed(subject));
    },
    async logout() {
      await resetPrivateStateAtAuthBoundary(token);
      token = null;
      subject = null;
      pendingEmail = '';
      await getAgentWalletStore()
        .clear()
        .catch(() => {});
      await setAgentKeyScope(null);
      const removing = Object.values(ENTRIES).map((name) => device.remove(name));
      const left = (await Promise.allSettled(removing)).find(({ status }) => status === 'rejected');
      // What the device keeps must not keep the session on the screen.
      signOutOfScreens();
      await purgePrivateQueries();
      if (left) throw new Error('The session could not be deleted from this device.');
    },
  } satisfies Partial<AuthContextValue>;

  return { session, start, operations };
}
