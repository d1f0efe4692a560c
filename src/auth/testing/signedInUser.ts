import type { AuthContextValue } from '../authContext';

/** Somebody who trades with a wallet of their own. */
export const signedInUser = {
  status: 'authenticated',
  mode: 'privy',
  walletAddress: `0x${'ab'.repeat(20)}`,
  subject: 'user',
} as AuthContextValue;
