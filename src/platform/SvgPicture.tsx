import { SvgXml } from 'react-native-svg';
import type { SvgPictureProps, SvgPictureView } from './SvgPicture.types';

function SvgPictureOnPhone({ xml, size, onFail }: SvgPictureProps) {
  return (
    <SvgXml
      xml={xml}
      width={size}
      height={size}
      // It fails while it is being drawn, when no screen may be told anything.
      onError={() => queueMicrotask(onFail)}
    />
  );
}

export const SvgPicture: SvgPictureView = SvgPictureOnPhone;
