import { StyleSheet, View } from 'react-native';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { Text } from './Text';
import { colors, radii } from './tokens';

/** A corner ribbon on panels whose content is not real. */
export function DevBadge() {
  const isHidden = useDevFixtures(({ hideDevBadges }) => hideDevBadges);
  if (isHidden) return null;
  return (
    <View style={styles.corner}>
      <View style={styles.band}>
        <Text variant="caption" color={colors.accent.paperInk} style={styles.text}>
          DEV
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  corner: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 56,
    height: 56,
    overflow: 'hidden',
    borderTopRightRadius: radii.card,
    pointerEvents: 'none',
  },
  band: {
    position: 'absolute',
    top: 9,
    right: -18,
    width: 72,
    alignItems: 'center',
    backgroundColor: colors.margin.caution,
    transform: [{ rotate: '45deg' }],
  },
  text: { letterSpacing: 1 },
});
