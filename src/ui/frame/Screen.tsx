import { StyleSheet, View, type ViewProps } from 'react-native';
import { spacing } from '../tokens';
import { SafeScreenView } from './SafeScreenView';

export function Screen({ style, ...content }: ViewProps) {
  return (
    <SafeScreenView>
      <View {...content} style={[styles.content, style]} />
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, paddingHorizontal: spacing.gutter, paddingTop: spacing.md },
});
