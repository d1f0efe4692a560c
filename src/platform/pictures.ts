import type { Pictures } from './pictures.types';

// Loaded where they are used: a device without a photo library can still share.
export const pictures: Pictures = {
  async take(view) {
    const { captureRef } = await import('react-native-view-shot');
    return captureRef(view, { format: 'png', quality: 1, result: 'tmpfile' });
  },
  async save(picture) {
    const { Asset, requestPermissionsAsync } = await import('expo-media-library');
    const mayOnlyAdd = true;
    const { granted } = await requestPermissionsAsync(mayOnlyAdd);
    if (!granted) return 'refused';
    await Asset.create(picture);
    return 'saved';
  },
  async share(picture) {
    const { shareAsync } = await import('expo-sharing');
    await shareAsync(picture, { mimeType: 'image/png' });
  },
};
