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
  earlierOrderNotExecuted: 'Your earlier order was not executed ({{reason}}).',
  priorCloseFilled:
    'Your earlier close was filled. No new one was placed — check Positions before closing more.',
  priorCloseResting:
    'Your earlier close order is open. No new one was placed — check Open Orders first.',
  priorCloseFired:
    'Your earlier close was triggered. No new one was placed — check Positions first.',
  priorCloseNotExecuted: 'Your earlier close was not executed ({{reason}}) — tap again to close.',
  earlierCloseNotExecuted: 'Your earlier close was not executed ({{reason}}). Check Positions.',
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
  spotPartlyFilled: 'Partly filled: {{filled}} of {{size}}. The rest did not fill. Check Holdings.',
  spotUnverified:
    'This order may have gone through. Check Holdings and Open Orders before trying again.',
  earlierSpotUnverified:
    'An earlier order may have gone through, so this one was not sent. Check Holdings and Open Orders before trying again.',
  sessionChanged: 'The signed-in account changed. Nothing was sent — try again.',
  buildCannotTrade: "This version of the app can't trade or move money. Nothing was sent.",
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
  keyNotApproved:
    "Couldn't get this device's trading key approved just now — nothing was traded. Please try again in a moment.",
  tooManyKeys:
    "This account has no room for another trading key. Remove an API wallet on Hyperliquid's website, then try again.",
  spotPairUnread:
    "Couldn't read this Spot pair from the venue just now — nothing was sent. Please try again in a moment.",
  orderUnreadable: "The order's price or size can't be read ({{text}}) — nothing was signed.",
  pendingOrderUnreadable: "This pending order's record is unreadable — nothing was signed.",
  transferNotPrepared:
    "Couldn't prepare the transfer just now — nothing was sent. Please try again in a moment.",
  requestNotSecured:
    "Couldn't secure this request on device storage — nothing was submitted. Please try again.",
  withdrawalNotSecured:
    "Couldn't secure this withdrawal on device storage — nothing was submitted. Please try again.",
  marginChangeNotSecured:
    "Couldn't secure this margin change on device storage — nothing was submitted. Please try again.",
  settingNotSecured:
    "Couldn't secure this setting change on device storage — nothing was submitted.",
  earnNotSecured:
    "Couldn't secure this action on device storage — nothing was sent. Please try again.",
  earlierOrderUnread:
    "Couldn't verify there is no unfinished order on this device — please try again.",
  earlierEarnUnread:
    "Couldn't verify there is no unfinished Earn action on this device — please try again.",
  accountTypeUnread:
    "Couldn't read your account type from the venue just now — nothing was sent. Please try again in a moment.",
  accountBalanceUnread:
    "Couldn't read your account balance from the venue just now — nothing was sent. Please try again in a moment.",
  balancesUnread:
    "Couldn't read your balances from the venue just now — nothing was sent. Please try again in a moment.",
  walletGone: 'Reconnect your wallet to sign this, then try again.',
  cancelUnconfirmed: "The venue didn't confirm this cancel — the order may still be live.",
  cancelsUnconfirmed:
    "The venue didn't confirm these cancels — the orders may still be live. Check Open Orders.",
  closeUnconfirmed: "The venue didn't confirm this close — check Positions in a moment.",
  closesUnconfirmed: "The venue didn't confirm these closes — check Positions in a moment.",
  stopsUnconfirmed:
    'TP/SL not confirmed by the venue yet — check Open Orders before relying on this protection.',
  stopsRefused: 'TP/SL not placed: {{reason}}',
  priorSpotFilled:
    'Your earlier Spot order was already executed at the venue — nothing new was placed. Check Holdings, then tap again if you want another order.',
  priorSpotResting:
    'Your earlier Spot order is resting at the venue — nothing new was placed. Check Open Orders, then tap again if you want another order.',
  priorSpotFired:
    'Your earlier Spot order resolved at the venue — nothing new was placed. Check Open Orders and Holdings, then tap again if you want another order.',
  laneTransferUnconfirmed:
    "The transfer of {{amount}} USDC to this market's account wasn't confirmed and may still go through — nothing else was changed. Check your balance before trying again.",
  marginChangeUnconfirmed:
    "The venue didn't confirm this margin change — it may or may not have applied. Nothing was re-sent; it expires at the venue shortly, so try again in about a minute.",
  marginChangeUnverified:
    'An earlier margin adjustment on this position is still being verified with the venue. Nothing was re-sent; it expires at the venue shortly and this unlocks automatically — try again in about a minute.',
  marginChangeExpired:
    'The earlier margin change on this position expired at the venue without executing — nothing was applied, and nothing was re-sent now. Enter the amount again to make a fresh change.',
  marginChangeExpiredUnclear:
    "The earlier margin change on this position expired at the venue, but the venue's records can't rule out that it applied. Nothing was re-sent now — check the position's margin, then enter the amount again.",
  marginChangeBeforeOrder:
    'An earlier margin adjustment for this market may still apply — verifying with the venue. The order was not submitted; try again to re-check. Closing or reducing a position is never blocked.',
  marginChangeClockUnread:
    "An earlier margin adjustment on this position couldn't be verified — the venue's clock couldn't be read to judge it. Nothing was re-sent; please try again.",
  marginChangeExpiryUnread:
    "An earlier margin adjustment on this position couldn't be verified — the venue's clock couldn't be read to judge its expiry. Nothing was re-sent; please try again.",
  marginChangeRecordsUnread:
    "An earlier margin adjustment on this position may have expired at the venue, but the venue's records couldn't be read to confirm it. Nothing was re-sent; please try again.",
  marginChangeOldVersion:
    'An earlier margin adjustment from a previous app version is still unresolved — the original request could still arrive at the venue. Nothing was re-sent; this unlocks automatically once that request can no longer execute.',
  earnUnconfirmed:
    "The venue didn't confirm this Earn action — it may or may not have applied. Nothing was re-sent; it expires at the venue shortly, so try again in about a minute.",
  earnTransferUnseen:
    "{{amount}} USDC was moved to your Spot balance but the venue hasn't shown it yet — the supply was not sent. Try again in a moment.",
  usdcInSpot:
    'Your USDC is in your Spot balance. Any USDC left in Spot returns to Perps automatically.',
  usdcReturnsFromSpot: 'Any USDC left in Spot returns to Perps automatically.',
  earnMinimum: 'Subscribe at least 1 USDC.',
  earnPortfolio:
    "Earn isn't available under Portfolio Margin — the venue lends your idle USDC there automatically.",
  earnExpired:
    "The venue didn't confirm this Earn action and it has now expired — nothing was applied. Please try again.",
  earnCancelled: 'Cancelled — nothing further was sent.',
  supplyUnread: "Couldn't read the venue before the supply — the supply was not sent.",
  supplyNotSecured:
    "Couldn't secure this action on device storage — the supply was not sent. Please try again.",
  supplyNotSent: 'The supply was not sent.',
  earnTransferUnconfirmed:
    "The transfer of {{amount}} USDC wasn't confirmed by the venue and may still go through — nothing else was changed. Try again in a minute.",
  earlierEarnApplied:
    'Your earlier request has gone through after all — nothing new was sent. Check your balance before you try again.',
  earlierEarnUnconfirmed:
    'An earlier Earn action is still unconfirmed at the venue — nothing new was sent. Try again in a minute.',
  earlierTransferUnconfirmed:
    'An earlier transfer is still unconfirmed at the venue — nothing new was sent. Try again in a minute.',
  settingWaitsForOrder:
    'An order for this market is still being verified with the venue — this change was not submitted; re-check the pending order, then try again. Closing or reducing a position is never blocked.',
  restingOrdersUnread:
    "Couldn't verify this market's resting orders with the venue just now — nothing was changed. Please try again in a moment.",
  restingOrderInTheWay:
    'A resting order on this market could fill under the changed settings — cancel it first or wait for it to resolve. Nothing was changed. Closing or reducing a position is never blocked.',
  marketOrdersUnread:
    "Couldn't verify there is no unfinished order for this market — nothing was changed. Please try again.",
  orderWaitsForSetting:
    "A leverage or margin-mode change for this market hasn't been confirmed with the venue yet — the earlier order was not re-sent; try again once it settles. Closing or reducing a position is never blocked.",
  positionsUnread:
    "Couldn't read your positions from the venue just now — nothing was closed. Please try again in a moment.",
  openOrdersUnread:
    "Couldn't read your open orders from the venue just now — nothing was cancelled. Please try again in a moment.",
  stopsUnread:
    "Couldn't read this market's stops from the venue just now — nothing was changed. Please try again in a moment.",
  stopsChanged:
    "This market's stops changed at the venue — nothing was changed. Reopen TP/SL to review them and try again.",
  deviceKeyMissing:
    'This device has no approved trading key — nothing was signed. Authorize trading on this device first.',
  marginUnseen:
    "The venue hasn't shown the moved margin yet — nothing else was changed. Try again in a minute.",
  marginMovedUnseen:
    "Moved {{amount}} USDC to {{dex}}, but the venue hasn't shown it yet — nothing was sent. Try again in a moment; idle margin returns to your USDC balance automatically.",
  marginReturnedUnseen:
    "Moved {{amount}} USDC to your USDC balance, but the venue hasn't shown it yet — nothing was sent. Try again in a moment; idle margin returns to your USDC balance automatically.",
  marginMoveUnconfirmed:
    "A transfer of {{amount}} USDC to this market's account from a moment ago is still unconfirmed — nothing was changed. Try again in a minute.",
  withdrawBusy: 'A withdrawal is already being submitted — wait a moment and try again.',
  withdrawalsUnread:
    "Couldn't verify there is no unfinished withdrawal on this device — please try again.",
  withdrawLedgerUnread:
    "Couldn't read your Hyperliquid ledger to secure this transfer — nothing was signed. Please try again.",
  withdrawExpired:
    'The venue never accepted this withdrawal and its signing window has expired — nothing was executed. You can start a new withdrawal.',
} as const;
