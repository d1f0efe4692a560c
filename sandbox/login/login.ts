import type { loginPaths, SandboxSession, WalletRequest } from '@contract/login';
import type { Addr, Doc, Hex } from '@contract/notation';
import { hexToBytes } from '@noble/hashes/utils.js';
import { joinSig, personalDigest, signDigest, typedDataDigest } from '../keys';
import { Calls } from '../server/calls';
import { isRecord, isText } from '../server/fields';
import { Refusal } from '../server/reply';
import type { World } from '../world';
import { loginUser, type Person } from './logins';
import { addOnrampCalls } from './onramp';

/** Everybody gets in: any address, and any six digits but six zeros. */
export function createLoginCalls(): Calls<loginPaths> {
  const calls = new Calls<loginPaths>();

  calls.on('post', '/login/code', { email: isEmail }, () => ({}));

  calls.on('post', '/login/session', isLogin, ({ world, body, now }) => {
    const person =
      'provider' in body
        ? world.logins.person(`${body.provider}@sandbox.test`, body.provider)
        : world.logins.person(body.email);
    if ('code' in body && (!/^\d{6}$/.test(body.code) || body.code === '000000')) {
      throw new Refusal(400, 'INVALID_CODE', 'Invalid email and code combination');
    }
    openVenueAccount(world, person, now);
    return sessionOf(person, world.logins.openSession(person));
  });
  calls.on('get', '/login/session', null, (call) =>
    sessionOf(call.person(), call.incoming.token ?? ''),
  );
  calls.on('delete', '/login/session', null, ({ world, incoming }) => {
    world.logins.endSession(incoming.token);
    return {};
  });

  calls.on('post', '/login/wallet', isWalletRequest, (call) => ({
    result: askWallet(call.person(), call.body),
  }));

  calls.on('post', '/login/passkeys', { credentialId: isText }, (call) => {
    const person = call.person();
    person.passkeys.add(call.body.credentialId);
    return { user: loginUser(person) };
  });
  calls.on('delete', '/login/passkeys', { credentialId: isText }, (call) => {
    const person = call.person();
    person.passkeys.delete(call.body.credentialId);
    return { user: loginUser(person) };
  });

  addOnrampCalls(calls);
  return calls;
}

/** What a new user finds at the venue follows the first word of the address. */
export function openVenueAccount({ venue }: World, { email, address }: Person, now: number) {
  if (email.startsWith('new')) return;
  venue.openAccount(address, email.startsWith('trader') ? 'trader' : 'plain', now);
}

function sessionOf(person: Person, token: string): SandboxSession {
  return { token, user: loginUser(person), wallets: [person.address] };
}

/** Signs whatever it is shown, as the embedded wallet does once the app has asked its user. */
function askWallet({ address, key }: Person, request: WalletRequest): Addr[] | Hex {
  switch (request.method) {
    case 'eth_accounts':
      return [address];
    case 'personal_sign': {
      const [message, signer] = request.params;
      checkSigner(signer, address);
      return sign(() => personalDigest(hexToBytes(message.slice(2))), key);
    }
    case 'eth_signTypedData_v4': {
      const [signer, document] = request.params;
      checkSigner(signer, address);
      return sign(() => typedDataDigest(JSON.parse(document) as Doc), key);
    }
    default:
      throw new Refusal(400, 'INVALID_INPUT', 'The wallet has no such method.');
  }
}

function sign(digest: () => Uint8Array, key: Uint8Array): Hex {
  try {
    return joinSig(signDigest(digest(), key));
  } catch (error) {
    throw new Refusal(400, 'INVALID_INPUT', `The wallet cannot read this: ${error}`);
  }
}

function checkSigner(signer: string, address: Addr) {
  if (signer.toLowerCase() === address) return;
  throw new Refusal(400, 'INVALID_INPUT', 'This is not an address of the wallet.');
}

function isEmail(value: unknown) {
  return typeof value === 'string' && /^\S+@\S+$/.test(value.trim());
}

function isWalletRequest(body: unknown) {
  const { method, params } = (body ?? {}) as Record<string, unknown>;
  const isSigning = Array.isArray(params) && params.length === 2 && params.every(isText);
  return method === 'eth_accounts' || (isText(method) && isSigning);
}

function isLogin(body: unknown) {
  if (!isRecord(body)) return false;
  const { provider, email, code } = body as Record<string, unknown>;
  return provider === 'google' || provider === 'apple' || (isEmail(email) && isText(code));
}
