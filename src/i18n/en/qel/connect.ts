export const connect = {
  title: 'Connect your wallet',
  subtitle:
    'Trade the Hyperliquid account you already have. Your wallet app keeps the keys; Vorlo only asks it to sign.',
  approveIn: 'Approve the connection in {{wallet}}, then sign the sign-in message.',
  approveAgainIn: 'Approve the connection in {{wallet}}.',
  cancelled: "{{wallet}} didn't approve the connection.",
  noAccount: "The wallet didn't return an account.",
  footnote:
    "Standard Hyperliquid accounts only. Multisig accounts, sub-accounts and vaults can't be connected.",
} as const;
