/*
 * Answers the login calls: a provider's name, an e-mail address with a code, or a signed message
 * becomes a person, who gets a session token. Signing in with a wallet takes two calls, one that
 * hands out the message and one that brings it back signed. Passkeys are kept on the person, and
 * requests to the wallet are signed with the person's key. Opening an account at the venue is part
 * of logging in, not a call of its own.
 */
import type { loginPaths, SandboxLoginRequest, SandboxSession } from '@contract/login';
import type { Addr } from '@contract/notation';
import { Calls } from '../server/calls';
import { isRecord, isText, oneOf } from '../server/fields';
import { Refusal } from '../server/reply';
import type { World } from '../world';
import { loginUser, type Person } from './logins';
import { addOnrampCalls } from './onramp';
import { isChecksummed } from './signInMessage';
import { askWallet, isWalletRequest } from './walletRequests';

/** Everybody gets in: any address, and any six digits but six zeros. */
export function createLoginCalls(): Calls<loginPaths> {
  const calls = new Calls<loginPaths>();

  // Nothing is sent or remembered here; the code is judged only when the session is asked for.
  calls.on('post', '/login/code', { email: isEmail }, () => ({}));

  calls.on('post', '/login/session', isLogin, ({ world, body, now }) => {
    const person = whoLogsIn(world, body);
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

  calls.on('post', '/login/wallet', isWalletRequest, (call) => {
    const { address, key } = call.person();
    // Whoever signed in with a wallet has no key here, so there is nothing to sign with.
    if (!key) throw new Refusal(400, 'INVALID_INPUT', 'Another app holds the key of this wallet.');
    return { result: askWallet({ address, key }, call.body) };
  });

  calls.on(
    'post',
    '/login/siwe',
    {
      address: isChecksummed,
      chainId: oneOf('eip155:42161', 'eip155:421614'),
      walletClientType: isText,
      domain: isText,
      uri: isText,
    },
    ({ world, body, now }) => ({ message: world.logins.askToSign(body, now) }),
  );
  // A phone opens these links by itself.
  calls.on('post', '/login/open', { link: isText }, ({ world, body, now }) => {
    const app = world.wallets.byLink(body.link);
    if (!app) throw new Refusal(404, 'NOT_FOUND', 'No app on this phone opens such a link.');
    // The account has to exist before the app acts on the link.
    if (app.isTrader) openTraderWithoutFee(world, app.address, now);
    app.open(body.link);
    return {};
  });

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
  // Only the beginning counts: `newton@…` gets nothing and `trader2@…` gets a history. A person
  // without an e-mail address gets no account here.
  if (!email || email.startsWith('new')) return;
  venue.openAccount(address, email.startsWith('trader') ? 'trader' : 'plain', now);
}

/** Nobody else has approved this app's fee for them. */
function openTraderWithoutFee({ venue }: World, address: Addr, now: number) {
  // An account that exists is left as it is, so opening further links does not reset it.
  if (venue.hasAccount(address)) return;
  venue.openAccount(address, 'trader', now);
  venue.setAccount(address, { dropBuilderFees: true }, now);
}

function whoLogsIn({ logins }: World, body: SandboxLoginRequest): Person {
  if ('provider' in body) return logins.person(`${body.provider}@sandbox.test`, body.provider);
  if ('message' in body) {
    // The message is used up even if the signature is wrong; another try needs a new message from
    // `/login/siwe`.
    const person = logins.byWallet(body.message, body.signature);
    if (person) return person;
    throw new Refusal(401, 'INVALID_SIGNATURE', 'This wallet did not sign the sign-in message.');
  }
  // `isLogin` does not look at the digits, so a code such as `12345` gets as far as this and is
  // refused as a wrong code, not as malformed input.
  if (!/^\d{6}$/.test(body.code) || body.code === '000000') {
    throw new Refusal(400, 'INVALID_CODE', 'Invalid email and code combination');
  }
  return logins.person(body.email);
}

function sessionOf(person: Person, token: string): SandboxSession {
  // Lists only a wallet whose key is kept here; for a wallet in another app the list is empty.
  return { token, user: loginUser(person), wallets: person.key ? [person.address] : [] };
}

function isEmail(value: unknown) {
  // Spaces around the address are accepted because `person` trims them as well. A domain without a
  // dot passes too.
  return typeof value === 'string' && /^\S+@\S+$/.test(value.trim());
}

function isLogin(body: unknown) {
  if (!isRecord(body)) return false;
  const { provider, email, code, message, signature } = body as Record<string, unknown>;
  // One of these two names is enough by itself; the other ways in need both of their texts.
  if (provider === 'google' || provider === 'apple') return true;
  return (isEmail(email) && isText(code)) || (isText(message) && isText(signature));
}
