import type { LinkedAccount, LoginUser, OAuthProvider } from '@contract/login';
import type { Addr } from '@contract/notation';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { addressOf, derivedKey } from '../keys';

export interface Person {
  subject: string;
  email: string;
  via: 'email' | OAuthProvider;
  key: Uint8Array;
  address: Addr;
  passkeys: Set<string>;
  purchases: { id: string; at: number; usdc: number }[];
}

/** Who has an account at the login service, and who is signed in. */
export class Logins {
  private readonly people = new Map<string, Person>();
  private readonly sessions = new Map<string, Person>();
  private lastSession = 0;

  /** Everybody with an e-mail address has an account, from the first time it is named. */
  person(givenEmail: string, via: Person['via'] = 'email'): Person {
    const email = givenEmail.trim().toLowerCase();
    const subject = `sandbox-${bytesToHex(sha256(utf8ToBytes(email))).slice(0, 24)}`;
    const known = this.people.get(subject);
    if (known) return known;
    const key = derivedKey(subject);
    const address = addressOf(key);
    const person = {
      subject,
      email,
      via,
      key,
      address,
      passkeys: new Set<string>(),
      purchases: [],
    };
    this.people.set(subject, person);
    return person;
  }

  openSession(person: Person): string {
    const token = `${person.subject}.${++this.lastSession}`;
    this.sessions.set(token, person);
    return token;
  }

  signedIn(token: string | null): Person | null {
    return (token && this.sessions.get(token)) || null;
  }

  endSession(token: string | null) {
    if (token) this.sessions.delete(token);
  }
}

export function loginUser({ subject, email, via, address, passkeys }: Person): LoginUser {
  const account: LinkedAccount =
    via === 'email' ? { type: 'email', address: email } : { type: `${via}_oauth`, email };
  return {
    id: subject,
    linked_accounts: [
      account,
      {
        type: 'wallet',
        address,
        chain_type: 'ethereum',
        wallet_client_type: 'privy',
        connector_type: 'embedded',
      },
      ...[...passkeys].map((id) => ({ type: 'passkey', credential_id: id }) as const),
    ],
  };
}
