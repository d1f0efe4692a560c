import { FIAT_ROWS_ENABLED } from '@/settings/cardOffer';

/** Where somebody goes who sends USDC from elsewhere. */
export const CRYPTO_DEPOSIT_ROUTE = {
  pathname: '/qdeposit-network',
  params: { next: 'deposit' },
} as const;

/** There is nothing to choose. */
export const addFundsChooserHasOneRow = (): boolean => !FIAT_ROWS_ENABLED;
