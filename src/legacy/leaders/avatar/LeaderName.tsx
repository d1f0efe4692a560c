import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { colors, fonts, spacing } from '@/ui/tokens';
import { VerifiedBadge } from '@/ui/VerifiedBadge';

/** A handle on one line, and whether an X account is linked to it. */
export const LeaderName = ({ handle, xHandle }: { handle: string; xHandle?: string }) => (
  <View style={styles.line}>
    <Text numberOfLines={1} color={colors.accent.paper} style={styles.handle}>
      {handle}
    </Text>
    {xHandle && <VerifiedBadge size={14} />}
  </View>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  handle: { flexShrink: 1, fontFamily: fonts.body.semibold },
});
