import type { HandleCheck, paths } from '@contract/backend';
import type { Addr } from '@contract/notation';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { personalDigest, recoverAddress, splitSig } from '../keys';
import type { Call, Calls } from '../server/calls';
import { isAddr, isText, oneOf } from '../server/fields';
import { Refusal } from '../server/reply';
import { DOCUMENT_CHAINS } from '../venue/requests/signer';
import type { World } from '../world';
import { checkDeletable } from './deletion';
import { isoOf } from './iso';
import { linkText } from './linkText';
import { meOf, type BackendUser } from './users';
import { bookPast } from './withdrawals';

const DAY_MS = 86_400_000;
const HANDLE_COOLDOWN_MS = 30 * DAY_MS;
const WITHDRAWAL_HOLD_MS = DAY_MS;
const MOST_CHALLENGES = 100;

export function addAccountCalls(calls: Calls<paths>) {
  calls.on('get', '/health', null, () => ({}));

  calls.on('post', '/v1/auth/wallet-challenge', null, (call) => {
    const user = call.user();
    const nonce = `${user.subject}-${++user.lastChallenge}`;
    if (user.challenges.size >= MOST_CHALLENGES) user.challenges.clear();
    user.challenges.add(nonce);
    return { subject: user.subject, nonce, chainId: chainIdOf(call.world) };
  });

  calls.on(
    'post',
    '/v1/auth/session',
    { walletAddress: isAddr, provider: oneOf('privy', 'mock'), nonce: isText, signature: isText },
    (call) => {
      const user = call.user();
      const { walletAddress, nonce, signature } = call.body;
      if (!user.challenges.delete(nonce)) {
        throw new Refusal(400, 'INVALID_INPUT', 'This challenge was never issued, or was used.');
      }
      const sig = splitSig(signature);
      const text = linkText(user.subject, nonce, chainIdOf(call.world));
      const signer = sig && recoverAddress(personalDigest(utf8ToBytes(text)), sig);
      if (signer !== walletAddress.toLowerCase()) {
        throw new Refusal(403, 'FORBIDDEN', 'This wallet did not sign the challenge.');
      }
      linkWallet(call, signer, 'embedded');
      return {};
    },
  );

  calls.on('post', '/v1/auth/wallet-link-external', { walletAddress: isAddr }, (call) => {
    const user = call.user();
    const wallet = call.body.walletAddress.toLowerCase();
    const owner = call.world.logins.signedIn(call.incoming.token);
    // The wallet has shown to the login service whose it is, and to nobody else.
    if (!owner || owner.key || owner.address !== wallet) {
      throw new Refusal(403, 'FORBIDDEN', 'You have not signed in with this wallet.');
    }
    linkWallet(call, wallet, 'external');
    return meOf(user);
  });

  calls.on('get', '/v1/me', null, (call) => meOf(call.user()));

  calls.on('post', '/v1/me/handle/check', { handle: isText }, (call) =>
    checkHandle(call.world, call.user(), call.body.handle),
  );

  calls.on('post', '/v1/me/handle/claim', { handle: isText }, (call) => {
    const user = call.user();
    if (user.handleHeldUntil > call.now) {
      throw new Refusal(409, 'HANDLE_CHANGE_COOLDOWN', 'You changed your handle lately.');
    }
    const { available, reason } = checkHandle(call.world, user, call.body.handle);
    if (!available) throw new Refusal(409, 'CONFLICT', reason ?? 'This handle is taken.');
    // The first choice is free: only a change starts the wait.
    if (user.handle) user.handleHeldUntil = call.now + HANDLE_COOLDOWN_MS;
    user.handle = call.body.handle;
    return {};
  });

  calls.on('post', '/v1/me/passkey-removed', { credentialId: isText }, (call) => {
    const withdrawalHoldUntil = isoOf(call.now + WITHDRAWAL_HOLD_MS);
    Object.assign(call.user(), { withdrawalHoldUntil });
    return { withdrawalHoldUntil };
  });

  calls.on('delete', '/v1/account', null, (call) => {
    const user = call.user();
    checkDeletable(call.world, user);
    call.world.users.delete(user);
    return {};
  });

  calls.on('get', '/v1/claim/{wallet}', null, (call) => {
    call.user();
    const address = call.path.wallet.toLowerCase();
    const owner = [...call.world.users.all()].find(({ wallet }) => wallet === address);
    return owner?.xHandle ? { xHandle: owner.xHandle } : {};
  });
}

/** The backend reads what the wallet has traded so far. */
function linkWallet(call: Call, wallet: Addr, walletKind: 'embedded' | 'external') {
  const user = call.user();
  Object.assign(user, { wallet, walletKind, readUpTo: call.now });
  bookPast(call.world, user);
}

function chainIdOf({ options }: World): number {
  return Number(DOCUMENT_CHAINS[options.network].signatureChainId);
}

function checkHandle({ users }: World, user: BackendUser, handle: string): HandleCheck {
  if (!/^\w{6,20}$/.test(handle)) {
    return { available: false, reason: 'Use 6 to 20 letters, numbers, or underscores.' };
  }
  const isTaken = [...users.all()].some(
    (other) => other !== user && other.handle.toLowerCase() === handle.toLowerCase(),
  );
  return isTaken ? { available: false, reason: 'This handle is taken.' } : { available: true };
}
