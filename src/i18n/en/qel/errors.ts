export const errors = {
  partlyFilledRestUnfilled:
    'Partly filled: {{filled}} of {{size}}. The rest did not fill. Check your position.',
  partlyFilledThenEnded:
    'Partly filled: {{filled}} of {{size}}. The rest did not fill ({{reason}}). Check your position.',
  enterAmount: 'Enter an amount.',
  limitNeedsLive: "Limit orders aren't available right now.",
  conditionalNeedsLive: "Conditional orders aren't available right now.",
  tpslNeedsLive: "TP/SL isn't available right now.",
  tpslOnReduceOnly: "TP/SL can't be attached to a reduce-only order.",
  priceMoved: 'Price moved — tap again.',
  noReferencePrice: 'No price yet. Try again.',
  markStale: 'The price was out of date. Nothing was sent — try again.',
  enterTriggerPrice: 'Enter a trigger price.',
  tpAboveEntryLong: 'Take profit must be above the entry price for a long.',
  slBelowEntryLong: 'Stop loss must be below the entry price for a long.',
  tpBelowEntryShort: 'Take profit must be below the entry price for a short.',
  slAboveEntryShort: 'Stop loss must be above the entry price for a short.',
  triggerAtMark: 'Trigger price {{px}} equals the current price — set it above or below.',
  priceOffTick: "Price {{px}} isn't a multiple of the tick size ({{tick}}).",
  twapTimeBand: 'Set a total time between 5 min and 7 days.',
  priorOrderFilled:
    'Your earlier order was filled. No new order was placed — check Positions before ordering again.',
  priorOrderResting:
    'Your earlier order is open. No new order was placed — check Open Orders before ordering again.',
  priorOrderFired:
    'Your earlier Conditional order was triggered. No new order was placed — check Open Orders and Positions before ordering again.',
  priorOrderNotExecuted:
    'Your earlier order was not executed ({{reason}}) — tap again to place a new one.',
  priorCloseFilled:
    'Your earlier close was filled. No new one was placed — check Positions before closing more.',
  priorCloseResting:
    'Your earlier close order is open. No new one was placed — check Open Orders first.',
  priorCloseFired:
    'Your earlier close was triggered. No new one was placed — check Positions first.',
  priorCloseNotExecuted: 'Your earlier close was not executed ({{reason}}) — tap again to close.',
  positionClosed: 'This position is already closed.',
  accountModeReadFailed: "Couldn't check your account. Nothing was sent — try again.",
  balanceReadFailed: "Couldn't check your balance. Nothing was sent — try again.",
  signInToTradeMarket: 'Sign in with a wallet to trade this market.',
  walletIsAgent:
    'This address is an API wallet (agent), not a Hyperliquid account. Connect the account it belongs to.',
  walletIsVault: 'This address is a vault. Connect the account that owns it.',
  walletIsSubAccount: 'This address is a sub-account. Connect the master account.',
  walletRoleReadFailed: "Couldn't check this account. Try again.",
  walletReconnectMismatch: 'That wallet is a different account. Connect {{wallet}}.',
  walletSignTimeout: "Your wallet app didn't answer. Nothing was sent — try again.",
  walletSignCancelled: 'Cancelled in your wallet app. Nothing was sent.',
  walletAccountMismatch:
    "The connected wallet is not this account's wallet — switch accounts in your wallet app and try again.",
  walletSetupRetrying: 'Finishing setup…',
  venueTimeout:
    'This may have gone through. Check your orders, positions and balance before trying again.',
  orderUnverified:
    'This order may have gone through. Check Positions and Open Orders before trying again.',
  earlierUnverified:
    'An earlier order may have gone through, so this one was not sent. Check Positions and Open Orders before trying again.',
  sessionChanged: 'The signed-in account changed. Nothing was sent — try again.',
  surfaceBusy: 'Another {{what}} is still being submitted — wait a moment and try again.',
  withdrawUnconfirmed:
    'This withdrawal may have gone through. Tap Check status before withdrawing again.',
  withdrawAmbiguous:
    "This withdrawal may have gone through. Don't send it again — contact support with the amount and address.",
  withdrawUnverified:
    'An earlier withdrawal may have gone through. Nothing new was sent — contact support.',
  reasonWithFix: '{{reason}}. {{fix}}',
  fix: {
    margin: 'Lower the size or add funds.',
    minValue: 'Increase the size.',
    reduceOnly: 'Turn off Reduce Only to open or add to a position.',
    postOnly: 'Move the price away from the market, or use a market order.',
    ioc: 'Try again, or place a limit order.',
    tick: 'Adjust the price to the tick size.',
    lot: 'Adjust the size to the lot size.',
    openInterest: 'Only orders that reduce a position are accepted for now.',
    tooManyOrders: 'Cancel some open orders first.',
    rateLimited: 'Wait a moment and try again.',
    oracle: 'Set a price closer to the mark price.',
    maxPosition: 'Lower the size or the leverage.',
    noLiquidity: 'Try a limit order.',
    spotBalance: 'Lower the amount.',
  },
  moveMarginFirst: 'Move USDC to this market on Hyperliquid first, then place the order.',
  spotIntentOnPerpSurface:
    "An earlier Spot order isn't confirmed yet. Nothing was sent — check your Spot orders first.",
  marketNotInPerpsMeta:
    "This Perps market isn't available right now. Nothing was sent — try again.",
  marketNotInSpotMeta: "This Spot market isn't available right now. Nothing was sent — try again.",
  marketNotPerps: "This isn't a Perps market. Nothing was sent — try again.",
  marketNotSpot: "This isn't a Spot market. Nothing was sent — try again.",
} as const;
