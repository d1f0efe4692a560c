import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, radii, spacing } from '@/ui/tokens';
import { isFollowing, useFollows } from './follows';
import { useFollowed } from './useFollowed';

interface FollowButtonProps {
  wallet: string;
  /** In a list whose rows move up: whether a tap can have been meant for this one. */
  isSettled?: () => boolean;
}

export function FollowButton({ wallet, isSettled = () => true }: FollowButtonProps) {
  const isOn = isFollowing(useFollowed().followed, wallet);
  const toggle = useFollows((follows) => follows.toggle);
  return (
    <Touchable
      role="switch"
      aria-checked={isOn}
      aria-label={isOn ? 'Following' : 'Follow'}
      hitSlop={8}
      onPress={() => isSettled() && toggle(wallet)}
      style={({ pressed }) => [styles.pill, isOn && styles.on, pressed && styles.pressed]}
    >
      <Text variant="caption" color={isOn ? colors.text.secondary : colors.text.primary}>
        {isOn ? 'Following' : '+ Follow'}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    alignItems: 'center',
    minWidth: 76,
    minHeight: 28,
    paddingHorizontal: spacing.md,
    justifyContent: 'center',
    borderWidth: hairlineWidth,
    borderColor: colors.text.primary,
    borderRadius: radii.pill,
  },
  on: { backgroundColor: colors.bg.raised, borderColor: colors.border.hairline },
  pressed: { opacity: 0.7 },
});
