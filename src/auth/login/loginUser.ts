import type { LoginUser } from '@contract/login';
import { isRecord } from '@/lib/record';

/** Trimmed; absent when the service names none. */
export function subjectOf(user: LoginUser | null): string | undefined {
  return (typeof user?.id === 'string' && user.id.trim()) || undefined;
}

/** Trimmed and in lower case. */
export function emailOfPrivyUser(user: LoginUser | null): string | undefined {
  const accounts = accountsOf(user);
  const named = (field: string, ...types: string[]) =>
    accounts.find(
      (account) => types.includes(textOf(account.type)) && textOf(account[field]).trim(),
    )?.[field];
  const email =
    named('address', 'email') ??
    named('email', 'google_oauth', 'apple_oauth') ??
    user?.email?.address ??
    user?.google?.email ??
    user?.apple?.email;
  return textOf(email).trim().toLowerCase() || undefined;
}

/** The first wallet that the user keeps elsewhere, in lower case. */
export function externalWalletOfPrivyUser(user: LoginUser | null): string | undefined {
  const wallet = accountsOf(user).find(
    ({ type, address, chain_type, wallet_client_type, connector_type }) =>
      type === 'wallet' &&
      (typeof chain_type !== 'string' || chain_type.toLowerCase() === 'ethereum') &&
      textOf(wallet_client_type).toLowerCase() !== 'privy' &&
      textOf(connector_type).toLowerCase() !== 'embedded' &&
      /^0x[0-9a-f]{40}$/i.test(textOf(address)),
  );
  return wallet && textOf(wallet.address).toLowerCase();
}

/** The service's record is an outside answer: nothing in it is taken for granted. */
export function accountsOf(user: LoginUser | null): Record<string, unknown>[] {
  const accounts: unknown = user?.linked_accounts;
  return Array.isArray(accounts) ? accounts.filter(isRecord) : [];
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');
