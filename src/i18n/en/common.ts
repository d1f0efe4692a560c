export const common = {
  signOutConfirmTitle: 'Sign out?',
  venuePricesPaused: 'Prices paused',
  back: 'Back',
  done: 'Done',
  cancel: 'Cancel',
  tryAgain: 'Try again',
  connect: 'Connect',
  signOut: 'Sign out',
  testnet: 'Testnet',
  language: 'Language',
  viewOnExplorer: 'View on explorer',
} as const;
