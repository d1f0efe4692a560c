import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

const TAKES_TOUCHES = () => true;

/**
 * Wraps the grabber row and the header of a sheet: takes every touch that starts on it, so that
 * nothing beneath does, and gives it up to the sheet's drag.
 */
export function SheetDragSurface({
  style,
  children,
}: {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}) {
  return (
    <View onStartShouldSetResponder={TAKES_TOUCHES} style={style}>
      {children}
    </View>
  );
}
