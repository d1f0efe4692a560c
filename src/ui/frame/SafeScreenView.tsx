import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ReloadScope } from '../loading/ReloadScope';
import { colors } from '../tokens';
import { useTopInset } from './useTopInset';

/** The frame of nearly every screen, and the reload scope of all its loads. */
export function SafeScreenView({ style, children, ...view }: ViewProps) {
  const { left, right } = useSafeAreaInsets();
  const top = useTopInset();
  return (
    <View
      {...view}
      style={[styles.screen, { paddingTop: top, paddingLeft: left, paddingRight: right }, style]}
    >
      <ReloadScope>{children}</ReloadScope>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.bg.base } });
