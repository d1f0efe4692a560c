import type { LoginUser } from '@contract/login';
import { isRecord } from '@/lib/record';
import { accountsOf } from '../login/loginUser';

/** In the order of the login service's record. */
export const passkeyCredentialIds = (user: LoginUser | null): string[] =>
  accountsOf(user).flatMap(({ type, credential_id }) =>
    type === 'passkey' && typeof credential_id === 'string' && credential_id ? [credential_id] : [],
  );

/**
 * Null where the record does not say: taken for a "no", a list that is missing would let whoever
 * holds the phone withdraw.
 */
export function hasLinkedPasskey(user: LoginUser | null): boolean | null {
  if (passkeyCredentialIds(user).length > 0) return true;
  const accounts: unknown = user?.linked_accounts;
  const isReadable = (account: unknown) => isRecord(account) && account.type !== 'passkey';
  return Array.isArray(accounts) && accounts.every(isReadable) ? false : null;
}

export function withoutPasskeyCredentials(user: LoginUser, ids: ReadonlySet<string>): LoginUser {
  if (!Array.isArray(user.linked_accounts)) return user;
  const isLeft = (account: LoginUser['linked_accounts'][number]) =>
    account?.type !== 'passkey' || !ids.has(account.credential_id);
  return { ...user, linked_accounts: user.linked_accounts.filter(isLeft) };
}
