/** Where somebody goes who sends USDC from elsewhere. */
export const CRYPTO_DEPOSIT_ROUTE = {
  pathname: '/qdeposit-network',
  params: { next: 'deposit' },
} as const;

/** Buying USDC by card, and by the phone's own wallet. Neither is offered yet. */
export const FIAT_ROWS_ENABLED: boolean = false;
export const PAY_ROW_ENABLED: boolean = false;

/** There is nothing to choose. */
export const addFundsChooserHasOneRow = (): boolean => !FIAT_ROWS_ENABLED && !PAY_ROW_ENABLED;
