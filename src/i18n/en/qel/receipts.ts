export const receipts = {
  filled: 'Filled {{side}} {{size}} {{base}} @ {{price}}',
  resting: 'Resting {{side}} {{size}} {{base}} @ {{price}}',
  filledPaper: 'Filled {{side}} {{size}} {{base}} @ {{price}} (paper)',
  conditionalArmedMarket:
    'Conditional armed: {{side}} {{size}} {{base}} · trigger {{trigger}} (Mark) · Market',
  conditionalArmedLimit:
    'Conditional armed: {{side}} {{size}} {{base}} · trigger {{trigger}} (Mark) · Limit {{price}}',
  conditionalFired: 'Conditional fired: {{side}} {{size}} {{base}} — child order {{child}}',
  childFilled: 'filled',
  childFilledSize: 'filled {{size}} {{base}}',
  childFilledSizePrice: 'filled {{size}} {{base}} @ {{price}}',
  childFilledPrice: 'filled @ {{price}}',
  childResting: 'resting at {{price}}',
  childUnknown: 'not visible yet — check Open Orders and Positions',
  twapStarted: 'TWAP started: {{side}} {{size}} {{base}} over {{duration}}',
  twapChecking: 'TWAP not confirmed yet: {{side}} {{size}} {{base}} over {{duration}}',
  scaledPlaced:
    'Scaled order placed: {{side}} {{size}} {{base}} in {{orders}} orders from {{lo}} to {{hi}}',
  buy: 'Buy',
  sell: 'Sell',
} as const;
