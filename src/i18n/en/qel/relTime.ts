export const relTime = {
  minutes: '{{n}}m ago',
  hours: '{{n}}h ago',
  days: '{{n}}d ago',
  now: 'now',
} as const;
