import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';

/** A level or a trade. Without one it keeps the place: nothing moves when more of them come. */
export const VisualRow = ({ children }: { children?: ReactNode }) => (
  <View style={styles.row}>{children ?? <Text variant="monoCaption">·</Text>}</View>
);

const styles = StyleSheet.create({
  row: {
    height: 22,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.xs,
  },
});
