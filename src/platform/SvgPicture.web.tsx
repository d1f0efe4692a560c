import { Image } from 'react-native';
import type { SvgPictureProps, SvgPictureView } from './SvgPicture.types';

/**
 * As an image, which keeps its ids to itself: as elements of the page, two drawings with a
 * gradient "a" would both wear the colours of the first.
 */
function SvgPictureInBrowser({ xml, size, onFail }: SvgPictureProps) {
  return (
    <Image
      source={{ uri: `data:image/svg+xml,${encodeURIComponent(xml)}` }}
      resizeMode="contain"
      onError={onFail}
      style={{ width: size, height: size }}
    />
  );
}

export const SvgPicture: SvgPictureView = SvgPictureInBrowser;
