/** What each type of order is called. */
export const ORDER_TYPE_LABEL_KEY = {
  Limit: 'orderForm.typeLimit',
  Market: 'orderForm.typeMarket',
  Conditional: 'orderForm.typeConditional',
  TWAP: 'orderForm.typeTwap',
  Scaled: 'orderForm.typeScaled',
} as const;
