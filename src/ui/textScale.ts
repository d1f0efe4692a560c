import { PixelRatio } from 'react-native';

/** How many times their own size texts are drawn under such a `TextSizeCap`. */
export const textScale = (cap = Infinity): number => Math.min(PixelRatio.getFontScale(), cap);
