export const pushPrompt = {
  title: 'Notifications',
  body: 'Get an alert when an order fills, a position nears liquidation or a deposit arrives — your phone asks next.',
  depositTitle: 'Know when it arrives?',
  depositBody:
    'Vorlo tells you when your deposit lands, when an order fills and when a position nears liquidation.',
  continue: 'Continue',
  notNow: 'Not now',
  notifyMe: 'Notify me',
} as const;
