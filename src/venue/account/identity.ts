import { isOneOf, isString, listOf, recordOf } from '@/lib/checks';
import { accept } from '../answers';

/** What an address is to the venue. */
export type UserRole = 'missing' | 'user' | 'agent' | 'vault' | 'subAccount';

/** A key that may trade for the user. */
export interface ExtraAgent {
  /** In lower case. */
  address: string;
  /** May be empty. */
  name: string;
  /** Epoch milliseconds. */
  validUntil: number;
}

const isRole = recordOf<{ role: UserRole }>({
  role: isOneOf('missing', 'user', 'agent', 'vault', 'subAccount'),
});

export const parseUserRole = (answer: unknown): UserRole => accept(answer, isRole, 'userRole').role;

const isAgent = recordOf<ExtraAgent>({
  address: (address) => isString(address) && /^0x[0-9a-fA-F]{40}$/.test(address),
  name: isString,
  validUntil: Number.isFinite,
});

export const parseExtraAgents = (answer: unknown): ExtraAgent[] =>
  accept(answer, listOf(isAgent), 'extraAgents').map(({ address, name, validUntil }) => ({
    address: address.toLowerCase(),
    name,
    validUntil,
  }));
