export const region = {
  notAvailable: 'Not available in your region.',
  depositNotAvailable:
    "Deposits aren't available in your region. Withdrawals and closing positions still work.",
} as const;
