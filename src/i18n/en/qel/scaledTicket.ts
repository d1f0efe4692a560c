export const scaledTicket = {
  marketChanged: 'The market changed — review the order again.',
  previewChanged: 'The orders changed since the preview — review the order again.',
  placedFallback: '{{placed}} of {{total}} orders placed',
} as const;
