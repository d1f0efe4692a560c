import Svg, { Path } from 'react-native-svg';
import { qel } from '../tokens';

export const TelegramLogo = ({ size }: { size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24">
    <Path d={DISC + PLANE} fill={qel.brand.telegram} fillRule="evenodd" />
  </Svg>
);

const DISC = 'M12 .4a11.6 11.6 0 1 0 0 23.2 11.6 11.6 0 0 0 0-23.2Z';
const PLANE =
  'M17.4 8.3c-.2 1.8-.9 6.3-1.3 8.4-.2.8-.5 1.1-.8 1.1-.7.1-1.3-.5-2-.9-1.1-.7-1.7-1.2-2.8-1.9-1.2-.8-.4-1.3.3-2 .2-.2 3.3-3 3.4-3.3 0-.1 0-.2-.1-.2s-.2 0-.3 0c-.1 0-1.8 1.1-5.1 3.4-.5.3-.9.5-1.3.5-.4 0-1.2-.2-1.8-.4-.8-.3-1.3-.4-1.3-.8 0-.2.3-.4.9-.7 3.4-1.5 5.7-2.5 6.8-2.9 3.2-1.4 3.9-1.6 4.4-1.6.1 0 .3 0 .5.1.3.3.4.5.5 1.2Z';
