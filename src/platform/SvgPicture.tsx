import { SvgXml } from 'react-native-svg';
import { hasWholePaths } from './svgPaths';
import type { SvgPictureProps, SvgPictureView } from './SvgPicture.types';

function SvgPictureOnPhone({ xml, size, onFail }: SvgPictureProps) {
  // It fails while it is being drawn, when no screen may be told anything.
  const fail = () => queueMicrotask(onFail);
  if (!hasWholePaths(xml)) {
    fail();
    return null;
  }
  return <SvgXml xml={xml} width={size} height={size} onError={fail} />;
}

export const SvgPicture: SvgPictureView = SvgPictureOnPhone;
