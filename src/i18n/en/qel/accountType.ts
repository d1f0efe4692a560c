export const accountType = {
  title: 'Account Type Update',
  body: 'Hyperliquid offers a unified account: one USDC balance shared by Spot and Perps, with no transfers between them. Set this account to unified? This is a one-time choice for a new account — you can keep separate Spot and Perps balances instead.',
  continue: 'Use unified account',
  keepSeparate: 'Keep separate balances',
  switchTitle: 'Switch to a unified account?',
  switchBody:
    "One USDC balance for Perps, Spot and Earn — no transfers between them, and margin shared across every market. Hyperliquid recommends this for all accounts. It can't be undone.",
  switchCta: 'Switch',
  notNow: 'Not now',
} as const;
