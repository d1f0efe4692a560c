import { PixelRatio } from 'react-native';
import { steadyPixels } from '@/lib/steadyPixels';

/** In points: below this Android fits no text. */
const LEAST_SIZE = 4;

/** The size to give a text that may have to be fitted, so that it keeps `size` where it has room. */
export function fittedSize(size: number, scale: number): number {
  const density = PixelRatio.get();
  const pixels = steadyPixels(Math.ceil(size * scale * density), Math.floor(LEAST_SIZE * density));
  // Android takes the next whole pixel.
  return (pixels - 0.5) / (scale * density);
}
