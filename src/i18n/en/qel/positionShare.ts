export const positionShare = {
  cardStyle: 'Card style {{n}} of {{total}}',
  futuresWordmark: 'PERPS',
  open: 'Share PNL card',
  pnl: 'PNL',
  pnlAndRoi: 'PNL & ROI',
  referralCode: 'Referral Code {{code}}',
  roi: 'ROI',
  shareTextBoth:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · ROI {{roi}} · Entry {{entry}} · Last {{last}} — {{url}}',
  shareTextPnl:
    '{{pair}} Perpetual {{side}} {{lev}}x · PNL {{pnl}} USDC · Entry {{entry}} · Last {{last}} — {{url}}',
  shareTextRoi:
    '{{pair}} Perpetual {{side}} {{lev}}x · ROI {{roi}} · Entry {{entry}} · Last {{last}} — {{url}}',
  x: 'X',
  spotWordmark: 'SPOT',
  shareTextSpotPnl:
    '{{pair}} Spot · Holding {{total}} {{base}} · PNL {{pnl}} USDC · Cost {{entry}} · Last {{last}} — {{url}}',
  shareTextSpotRoi:
    '{{pair}} Spot · Holding {{total}} {{base}} · ROI {{roi}} · Cost {{entry}} · Last {{last}} — {{url}}',
  shareTextSpotBoth:
    '{{pair}} Spot · Holding {{total}} {{base}} · PNL {{pnl}} USDC · ROI {{roi}} · Cost {{entry}} · Last {{last}} — {{url}}',
  shareTextClosedPnl:
    '{{pair}} Perpetual {{sideLev}} · Closed · PNL {{pnl}} USDC · Entry {{entry}} · Avg. Close {{close}} — {{url}}',
  shareTextClosedRoi:
    '{{pair}} Perpetual {{sideLev}} · Closed · ROI {{roi}} · Entry {{entry}} · Avg. Close {{close}} — {{url}}',
  shareTextClosedBoth:
    '{{pair}} Perpetual {{sideLev}} · Closed · PNL {{pnl}} USDC · ROI {{roi}} · Entry {{entry}} · Avg. Close {{close}} — {{url}}',
  copied: 'Copied',
  copy: 'Copy',
  entryPrice: 'Entry Price',
  lastPrice: 'Last Price',
  perpetual: 'Perpetual',
  save: 'Save',
  selectInformation: 'Select Information',
  telegram: 'Telegram',
  more: 'More',
  holding: 'Holding',
  averageClosePrice: 'Average Close Price',
} as const;
