/*
 * Lays out a page for developers: a titled header with a way back, and the page's content below it
 * in the same safe screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { qel } from '@/ui/tokens';

/** The frame of a page for developers. */
export function DevPage({ title, children }: { title: string; children: ReactNode }) {
  const goBack = useGoBack('/');
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.head}>
        <QelHeader title={title} onBack={goBack} />
      </View>
      {children}
    </SafeScreenView>
  );
}

/**
 * Only the head is padded at the sides; the children get the full width and bring their own
 * margins.
 */
const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  head: { paddingHorizontal: 16 },
});
