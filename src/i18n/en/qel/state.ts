export const state = {
  oneMoment: 'One moment…',
  loading: 'Loading',
  tapToReload: 'Tap to reload',
} as const;
