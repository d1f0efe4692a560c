export const tpsl = {
  arming: 'Arming…',
  beyondLiqBody:
    'This stop loss is at or beyond the estimated liquidation price — it may never execute. Arm it anyway?',
  confirmRemoveSl:
    'Stop Loss cleared — confirming removes the armed stop-loss trigger from this position.',
  confirmRemoveTp:
    'Take Profit cleared — confirming removes the armed take-profit trigger from this position.',
  entryPriceUsdc: 'Entry Price (USDC)',
  estLiqPriceUsdc: 'Est. Liq. Price (USDC)',
  failed: 'Could not set TP/SL.',
  noLongerArmed: 'This position no longer has its {{stop}} at {{px}}.',
  neverFilled:
    'Your {{coin}} position is still open, without its {{stop}} at {{px}}. It was triggered, but did not fill completely — close the position, or set it again under TP/SL.',
  neverReplaced:
    'Your {{coin}} position is without its {{stop}} at {{px}}. No other has taken its place — set it again under TP/SL.',
  markPriceUsdc: 'Mark Price (USDC)',
  pnl: 'PnL',
  removeTpsl: 'Remove TP/SL',
  removing: 'Removing…',
  slNearLiqWarning:
    'In a rapidly changing market, setting a stop loss trigger price close to the liquidation price could result in the order failing to execute.',
  slTrigger: 'SL Trigger',
  title: 'TP/SL',
  tpTrigger: 'TP Trigger',
  triggerShouldBeHigher: 'Trigger Price should be higher than Mark Price.',
  triggerShouldBeLower: 'Trigger Price should be lower than Mark Price.',
  unmanagedTriggers:
    "This position has armed trigger orders this editor can't display. Manage them from Open Orders before editing TP/SL here.",
  invalidPrice: 'Enter a valid trigger price.',
  invalidPnl: 'Enter a valid PnL amount.',
  pnlUnitTitle: 'PnL Unit',
  pnlUnitUsdc: 'USDC',
  pnlUnitPct: '%',
  positionPreviewTp:
    'When <b>Mark Price</b> reaches {{px}}, it will trigger Take Profit Market order to close this position{{share}}. Estimated PNL will be {{pnl}} USDC.',
  positionPreviewSl:
    'When <b>Mark Price</b> reaches {{px}}, it will trigger Stop Market order to close this position{{share}}. Estimated PNL will be {{pnl}} USDC.',
  previewTpLimit:
    'When <b>Mark Price</b> reaches {{px}}, it will trigger Take Profit Limit order at {{px}} to close this position{{share}}. Estimated PNL will be {{pnl}} USDC.',
  previewSlLimit:
    'When <b>Mark Price</b> reaches {{px}}, it will trigger Stop Limit order at {{px}} to close this position{{share}}. Estimated PNL will be {{pnl}} USDC.',
  amount: 'Amount',
  armAnyway: 'Arm anyway',
  limitOrder: 'Limit Order',
  long: 'Long',
  mark: 'Mark',
  perp: 'Perp',
  positionAmount: 'Position Amount',
  short: 'Short',
  stopLoss: 'Stop Loss',
  symbol: 'Symbol',
  takeProfit: 'Take Profit',
} as const;
