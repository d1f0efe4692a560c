import { StyleSheet, View } from 'react-native';
import Svg, { Rect } from 'react-native-svg';
import { colors, hairlineWidth } from '@/ui/tokens';
import { avatarPicture } from './avatarPicture';

interface LeaderAvatarProps {
  handle: string;
  size?: number;
}

export function LeaderAvatar({ handle, size = 28 }: LeaderAvatarProps) {
  const { background, shapes } = avatarPicture(handle, size);
  const center = size / 2;
  return (
    <View
      role="img"
      aria-label={`${handle} avatar`}
      style={[styles.frame, { width: size, height: size, borderRadius: center }]}
    >
      <Svg width={size} height={size}>
        <Rect width={size} height={size} fill={background} />
        {shapes.map(({ color, tx, ty, rot }, i) => (
          <Rect
            key={i}
            width={size}
            height={size}
            fill={color}
            transform={`translate(${tx} ${ty}) rotate(${rot} ${center} ${center})`}
          />
        ))}
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    overflow: 'hidden',
    backgroundColor: colors.bg.overlay,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
  },
});
