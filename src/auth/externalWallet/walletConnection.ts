import { errors } from '@/i18n/en/qel/errors';
import { utf8Hex, type Hex } from '@/lib/hex';
import { isRecord } from '@/lib/record';
import { WALLETCONNECT_CHAIN_ID } from '@/settings/externalWallets';
import { IS_MAINNET } from '@/settings/posture';
import { ExternalSignAbortedError } from './externalSignRequests';
import { sessionFromStruct, type ExternalWalletSession } from './externalWalletSession';
import { clearExternalWalletSession } from './externalWalletSessions';
import { noteMissedWallet } from './missedWallet';
import type { ApprovedSession, WalletClient } from './signClient.types';
import { walletConnectClient } from './walletConnectClient';
import { openWalletLink } from './walletPeers';
import type { WalletShortcut } from './walletShortcuts';

const WALLETCONNECT_METHODS = ['personal_sign', 'eth_signTypedData_v4'];
const WALLETCONNECT_EVENTS = ['accountsChanged', 'chainChanged'];
const ENDED = 6000;

/** Once the request is out: an app that has lost the front may not get it sent. */
const NUDGE_AFTER_PUBLISH_MS = 250;

/** The wallet app has no session for the account any more, or never had one. */
export class WalletNotConnectedError extends Error {
  override name = 'WalletNotConnectedError';

  constructor() {
    super(errors.walletGone);
  }
}

/** Opens the wallet app and waits until its user has agreed, which may take minutes. */
export async function connectWallet({ native }: WalletShortcut): Promise<ExternalWalletSession> {
  const client = await walletConnectClient();
  const { uri, approval } = await client.connect({
    optionalNamespaces: {
      eip155: {
        methods: WALLETCONNECT_METHODS,
        chains: [`eip155:${WALLETCONNECT_CHAIN_ID}`],
        events: WALLETCONNECT_EVENTS,
      },
    },
  });
  if (!uri) throw new Error('The wallet connection could not be started.');
  const [approved] = await Promise.all([
    // Awaited before the wallet is asked: the client loses an answer that comes too soon.
    approval().catch(() => {
      throw new ExternalSignAbortedError('refused');
    }),
    openWalletLink(native + encodeURIComponent(uri)).catch((cause: unknown) => {
      throw new Error("Couldn't open the wallet app. Is it installed?", { cause });
    }),
  ]);
  try {
    return checkedSession(approved);
  } catch (error) {
    await end(client, approved.topic, 'Wrong chain');
    throw error;
  }
}

function checkedSession(approved: ApprovedSession): ExternalWalletSession {
  const session = sessionFromStruct(approved);
  if (session.chainId !== WALLETCONNECT_CHAIN_ID) {
    const network = IS_MAINNET ? 'Arbitrum One' : 'Arbitrum Sepolia';
    throw new Error(`Please approve the connection on the ${network} network.`);
  }
  // Without them its owner could sign in, and never trade.
  const methods = approved.namespaces.eip155?.methods ?? [];
  if (!WALLETCONNECT_METHODS.every((method) => methods.includes(method))) {
    throw new ExternalSignAbortedError('refused');
  }
  return session;
}

export async function disconnectSession({ topic }: ExternalWalletSession): Promise<void> {
  await end(await walletConnectClient(), topic, 'User disconnected');
}

/** A wallet that cannot be told has to find out by itself. */
async function end(client: WalletClient, topic: string, message: string): Promise<void> {
  await client.disconnect({ topic, reason: { code: ENDED, message } }).catch(() => {});
}

export const personalSignViaSession = (
  session: ExternalWalletSession,
  text: string,
): Promise<Hex> =>
  requestSignature(session, 'personal_sign', [utf8Hex(text), session.accountAddress]);

/** @param document as JSON text */
export const signTypedDataViaSession = (
  session: ExternalWalletSession,
  document: string,
): Promise<Hex> =>
  requestSignature(session, 'eth_signTypedData_v4', [session.accountAddress, document]);

async function requestSignature(
  session: ExternalWalletSession,
  method: string,
  params: string[],
): Promise<Hex> {
  const client = await walletConnectClient();
  const { topic, chainId } = session;
  const request = { method, params };
  const stopNudge = nudgeWhenSent(client, session, request);
  try {
    const answer = await client.request({ topic, chainId: `eip155:${chainId}`, request });
    return normalizeSignatureHex(answer);
  } catch (error) {
    if (!client.session.keys.includes(topic) || codeOf(error) === ENDED) {
      await clearExternalWalletSession(session.address);
      noteMissedWallet(session.address);
      throw new WalletNotConnectedError();
    }
    throw walletFailure(error);
  } finally {
    stopNudge();
  }
}

/** Brings the wallet app to the front, where its user finds the request. */
function nudgeWhenSent(
  client: WalletClient,
  { redirectNative }: ExternalWalletSession,
  request: object,
): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const onSent = (sent: { request: object }) => {
    if (sent.request !== request || !redirectNative) return;
    timer = setTimeout(
      () => void openWalletLink(redirectNative).catch(() => {}),
      NUDGE_AFTER_PUBLISH_MS,
    );
  };
  client.on('session_request_sent', onSent);
  return () => {
    clearTimeout(timer);
    client.off('session_request_sent', onSent);
  };
}

/** "0x" and 130 digits in lower case, whatever way the wallet writes them. */
export function normalizeSignatureHex(answer: unknown): Hex {
  if (typeof answer !== 'string') throw new Error('The wallet returned no signature.');
  const digits = answer.replace(/^0x/, '').toLowerCase();
  if (!/^[0-9a-f]{130}$/.test(digits)) {
    throw new Error('The wallet returned a malformed signature.');
  }
  return `0x${digits}`;
}

/** Wallets word a refusal as they like; its code is not always one of those for it. */
const REFUSAL_CODES: unknown[] = [4001, 5000, 5001, 5002, 5003];
const REFUSAL = /cancel|dismiss|reject|abort|denied|declined/i;

/** What a wallet answers in place of a signature is a plain record. */
function walletFailure(error: unknown): Error {
  if (error instanceof Error) return error;
  const message = isRecord(error) ? String(error.message ?? '') : '';
  return REFUSAL_CODES.includes(codeOf(error)) || REFUSAL.test(message)
    ? new ExternalSignAbortedError('refused')
    : new Error(message || 'The wallet returned no signature.');
}

const codeOf = (error: unknown): unknown => (isRecord(error) ? error.code : undefined);
