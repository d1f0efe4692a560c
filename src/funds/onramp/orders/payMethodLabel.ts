/** The name of the phone's own wallet. */
export const payMethodLabel = (platform = 'android'): string =>
  platform === 'android' ? 'Google Pay' : 'Apple Pay';
