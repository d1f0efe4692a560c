import type { LinkedAccount, LoginUser, OAuthProvider, SiweRequest } from '@contract/login';
import type { Addr, Dec, Hex, Ms } from '@contract/notation';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { addressOf, derivedKey, personalDigest, recoverAddress, splitSig } from '../keys';
import { signInMessage, type SignInMessage } from './signInMessage';

export interface Person {
  subject: string;
  /** Absent for whoever signs in with a wallet. */
  email?: string;
  /** What they sign in with. */
  account: LinkedAccount;
  /** Of the wallet that is kept here; absent when another app keeps it. */
  key?: Uint8Array;
  address: Addr;
  passkeys: Set<string>;
  purchases: CardPurchase[];
}

/** At the provider of card payments, which delivers the USDC to the address. */
export interface CardPurchase {
  id: string;
  address: Addr;
  amountUsdc: Dec;
  /** Null until the page of the checkout was opened: the provider knows of no purchase before. */
  status: 'waitingPayment' | 'waitingAuthorization' | 'pending' | 'completed' | 'failed' | null;
  openedAt: Ms;
  updatedAt: Ms;
  txHash?: string;
}

type PersonWithEmail = Person & { email: string; key: Uint8Array };

/** Who has an account at the login service, and who is signed in. */
export class Logins {
  private readonly people = new Map<string, PersonWithEmail>();
  private readonly walletOwners = new Map<Addr, Person>();
  /** Not signed yet: each serves once. */
  private readonly messages = new Map<string, SignInMessage>();
  private lastMessage = 0;
  private readonly sessions = new Map<string, Person>();
  private lastSession = 0;

  /** Everybody with an e-mail address has an account, from the first time it is named. */
  person(givenEmail: string, via: 'email' | OAuthProvider = 'email'): PersonWithEmail {
    const email = givenEmail.trim().toLowerCase();
    const subject = subjectOf(email);
    const known = this.people.get(subject);
    if (known) return known;
    const key = derivedKey(subject);
    const address = addressOf(key);
    const account: LinkedAccount =
      via === 'email' ? { type: 'email', address: email } : { type: `${via}_oauth`, email };
    const person = { ...newPerson(subject, account, address), email, key };
    this.people.set(subject, person);
    return person;
  }

  /** What the wallet has to sign before its owner is let in. */
  askToSign(wallet: SiweRequest, now: Ms): string {
    const message = signInMessage(wallet, `sandbox${++this.lastMessage}`, now);
    this.messages.set(message.text, message);
    return message.text;
  }

  /** Null when the wallet has not signed this message, or nobody has asked it to. */
  byWallet(text: string, signature: Hex): Person | null {
    const wallet = this.messages.get(text)?.wallet;
    this.messages.delete(text);
    const sig = splitSig(signature);
    const address = wallet?.address.toLowerCase();
    const signer = sig && recoverAddress(personalDigest(utf8ToBytes(text)), sig);
    if (!wallet || !address || signer !== address) return null;
    const known = this.walletOwners.get(address);
    if (known) return known;
    const account: LinkedAccount = {
      type: 'wallet',
      address: wallet.address,
      chain_type: 'ethereum',
      wallet_client_type: wallet.walletClientType,
      connector_type: 'wallet_connect',
    };
    const person = newPerson(subjectOf(address), account, address);
    this.walletOwners.set(address, person);
    return person;
  }

  purchasesOf(subject: string): CardPurchase[] {
    return this.everybody().find((person) => person.subject === subject)?.purchases ?? [];
  }

  purchase(id: string): CardPurchase | undefined {
    const purchases = this.everybody().flatMap((person) => person.purchases);
    return purchases.find((purchase) => purchase.id === id);
  }

  private everybody = (): Person[] => [...this.people.values(), ...this.walletOwners.values()];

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

const subjectOf = (name: string) => `sandbox-${bytesToHex(sha256(utf8ToBytes(name))).slice(0, 24)}`;

const newPerson = (subject: string, account: LinkedAccount, address: Addr): Person => ({
  subject,
  account,
  address,
  passkeys: new Set<string>(),
  purchases: [],
});

export function loginUser({ subject, account, key, address, passkeys }: Person): LoginUser {
  const embedded = {
    type: 'wallet',
    address,
    chain_type: 'ethereum',
    wallet_client_type: 'privy',
    connector_type: 'embedded',
  } as const;
  return {
    id: subject,
    linked_accounts: [
      account,
      ...(key ? [embedded] : []),
      ...[...passkeys].map((id) => ({ type: 'passkey', credential_id: id }) as const),
    ],
  };
}
