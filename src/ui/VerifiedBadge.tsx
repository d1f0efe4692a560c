import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { colors } from './tokens';

interface VerifiedBadgeProps {
  size?: number;
  color?: string;
  /** What readers say of it. */
  label?: string;
}

/** Follows a name whose owner has linked an X account. */
export const VerifiedBadge = ({
  size = 14,
  color = colors.accent.paper,
  label = 'Linked X',
}: VerifiedBadgeProps) => (
  <View role="img" aria-label={label}>
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path d={SEAL + TICK} fill={color} fillRule="evenodd" />
    </Svg>
  </View>
);

const SEAL =
  'M23 12l-2.4-2.8.3-3.7-3.6-.8-1.9-3.2L12 3 8.6 1.5 6.7 4.7l-3.6.8.3 3.7L1 12l2.4 2.8-.3 3.7 3.6.8 1.9 3.2L12 21l3.4 1.5 1.9-3.2 3.6-.8-.3-3.7Z';
const TICK = 'M10.1 16.7l-3.8-3.8 1.5-1.5 2.3 2.4 5.8-5.9 1.5 1.5Z';
