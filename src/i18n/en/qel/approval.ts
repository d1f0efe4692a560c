export const approval = {
  title: 'Approve trading',
  body: 'Two one-time signatures in {{wallet}} let Vorlo trade this account. Nothing here can withdraw.',
  agentLine: 'A trading key for this device — trading only, it cannot move funds out.',
  feeLine: 'The Vorlo builder fee cap, at most {{pct}}% per trade.',
  cta: 'Approve in {{wallet}}',
  working: 'Waiting for {{wallet}}…',
  pending: 'Not approved yet — check your wallet app and try again.',
  noSession: 'Reconnect your wallet first.',
  feeNotApproved:
    "Your trading key is approved, but the fee approval didn't complete. Tap again to sign it.",
  yourWallet: 'your wallet',
} as const;
