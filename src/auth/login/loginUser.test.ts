import type { LoginUser } from '@contract/login';
import { expect, test } from 'vitest';
import { emailOfPrivyUser, externalWalletOfPrivyUser } from './loginUser';

const OWN = `0x${'Ab'.repeat(20)}`;
const user = (...linked_accounts: object[]) => ({ id: 'u', linked_accounts }) as LoginUser;

test.each([
  ['no record', null, undefined],
  [
    'an address before a provider’s',
    user({ type: 'google_oauth', email: 'g@x' }, { type: 'email', address: ' A@X ' }),
    'a@x',
  ],
  [
    'a provider’s',
    user({ type: 'email', address: ' ' }, { type: 'apple_oauth', email: 'P@x' }),
    'p@x',
  ],
  ['the record’s own field', { ...user(), google: { email: 'g@x' } }, 'g@x'],
  [
    'an empty field, which ends the search',
    { ...user(), email: { address: '' }, google: { email: 'g@x' } },
    undefined,
  ],
  [
    'accounts that are no list',
    { id: 'u', linked_accounts: null } as unknown as LoginUser,
    undefined,
  ],
])('the e-mail address of %s', (_, record, email) => {
  expect(emailOfPrivyUser(record)).toBe(email);
});

test.each([
  ['its own wallet', { wallet_client_type: 'metamask' }, OWN.toLowerCase()],
  ['the service’s', { wallet_client_type: 'Privy' }, undefined],
  ['an embedded one', { connector_type: 'EMBEDDED' }, undefined],
  ['one of another chain', { chain_type: 'solana' }, undefined],
  ['no address', { address: '0x12' }, undefined],
])('an account with %s', (_, wallet, address) => {
  const record = user({ type: 'wallet', address: OWN, chain_type: 'ethereum', ...wallet });
  expect(externalWalletOfPrivyUser(record)).toBe(address);
});
