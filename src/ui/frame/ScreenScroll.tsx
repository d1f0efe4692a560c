import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { SafeScreenView } from './SafeScreenView';
import { spacing } from '../tokens';

export function ScreenScroll({ children }: { children?: ReactNode }) {
  return (
    <SafeScreenView>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        {children}
      </ScrollView>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  content: {
    paddingHorizontal: spacing.gutter,
    paddingTop: spacing.md,
    paddingBottom: spacing.xxl,
    gap: spacing.lg,
  },
});
