/** What the ticket offers, in the order in which it lists them. Each has a section in `TicketSection`. */
export const ORDER_FORM_TYPES = [
  { type: 'Limit', text: 'orderForm.typeLimitDesc', icon: 'trending-down-outline' },
  { type: 'Market', text: 'orderForm.typeMarketDesc', icon: 'flash-outline' },
  { type: 'Conditional', text: 'orderForm.typeConditionalDesc', icon: 'locate-outline' },
  { type: 'TWAP', text: 'orderForm.typeTwapDesc', icon: 'time-outline' },
  { type: 'Scaled', text: 'orderForm.typeScaledDesc', icon: 'reorder-four-outline' },
] as const;

export type TicketType = (typeof ORDER_FORM_TYPES)[number]['type'];
