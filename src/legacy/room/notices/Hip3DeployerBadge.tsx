import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, radii, spacing } from '@/ui/tokens';
import type { Hip3Meta } from './useHip3Meta';

interface Hip3DeployerBadgeProps {
  meta: Hip3Meta;
  /** Opens the sheet about it. */
  onPress: () => void;
}

export const Hip3DeployerBadge = ({ meta: { dex }, onPress }: Hip3DeployerBadgeProps) => (
  <Touchable
    role="button"
    aria-label="Deployer risk"
    hitSlop={10}
    onPress={onPress}
    style={styles.badge}
  >
    <Ionicons name="shield-half-outline" size={12} color={colors.text.secondary} />
    <Text variant="caption" numberOfLines={1} color={colors.text.secondary}>
      {dex}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radii.pill,
    backgroundColor: colors.bg.overlay,
  },
});
