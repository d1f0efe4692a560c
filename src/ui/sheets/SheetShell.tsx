/*
 * Puts a padded frame with a draggable grabber row around the children and hands the remaining
 * props to `SheetModal`.
 */
import { StyleSheet, View } from 'react-native';
import { SheetDragSurface } from './SheetDragSurface';
import { SheetGrabber } from './SheetGrabber';
import { SheetModal, type SheetModalProps } from './SheetModal';

/**
 * Without `dragToDismiss` here, the window's default of true applies.
 */
export type SheetShellProps = Omit<SheetModalProps, 'dragToDismiss'>;

/** The standard frame of a sheet. It takes 66 points of the height for itself. */
export function SheetShell({ children, ...sheet }: SheetShellProps) {
  return (
    <SheetModal {...sheet}>
      <View style={styles.frame}>
        <SheetDragSurface style={styles.grabRow}>
          <SheetGrabber />
        </SheetDragSurface>
        {children}
      </View>
    </SheetModal>
  );
}

/**
 * The row's -16 margins cancel the frame's padding, so the drag surface spans the full width.
 */
const styles = StyleSheet.create({
  frame: { paddingHorizontal: 16, paddingBottom: 34 },
  grabRow: { marginHorizontal: -16 },
});
