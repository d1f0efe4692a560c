import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { spacing } from '../tokens';
import { SafeScreenView } from './SafeScreenView';
import { SteadyScroll } from './SteadyScroll';

export function ScreenScroll({ children }: { children?: ReactNode }) {
  return (
    <SafeScreenView>
      <SteadyScroll contentContainerStyle={styles.content}>{children}</SteadyScroll>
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
