export const passkey = {
  offerTitle: 'Secure your account',
  offerBody:
    'Add a passkey as a second factor: withdrawals and transfers out will need it, with Face ID or fingerprint.',
  add: 'Add passkey',
  adding: 'Adding…',
  addFailed:
    'Could not add a passkey. Nothing changed — try again, or later from Account › Security.',
  added: 'Passkey added',
  removed: 'Passkey removed',
  removing: 'Removing…',
  title: 'Two-factor: passkey',
  stateNone: 'Not set up',
  remove: 'Remove passkey',
  removeConfirmTitle: 'Remove this passkey?',
  removeConfirmBody:
    "Withdrawals and transfers out will use your device's Face ID or passcode instead.",
  unavailable: 'Passkeys are not available on this device.',
  changeFailed: 'Could not update your passkey. Nothing changed.',
  removeWithoutTitle: 'Passkey not available',
  removeWithoutBody: 'Remove it without the passkey? Withdrawals will be paused for 24 hours.',
  removeWithoutConfirm: 'Remove and pause withdrawals',
  holdNotRecorded:
    'The withdrawal hold could not be recorded, so your passkey was kept. Try again.',
  notNow: 'Not now',
  stateAdded: 'Added',
  cancel: 'Cancel',
} as const;
