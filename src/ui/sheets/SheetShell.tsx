import { StyleSheet, View } from 'react-native';
import { qel } from '../tokens';
import { SheetDragSurface } from './SheetDragSurface';
import { SheetModal, type SheetModalProps } from './SheetModal';

export type SheetShellProps = Omit<SheetModalProps, 'dragToDismiss'>;

/** The standard frame of a sheet. It takes 66 points of the height for itself. */
export function SheetShell({ children, ...sheet }: SheetShellProps) {
  return (
    <SheetModal {...sheet}>
      <View style={styles.frame}>
        <SheetDragSurface style={styles.grabRow}>
          <View style={styles.grabber} />
        </SheetDragSurface>
        {children}
      </View>
    </SheetModal>
  );
}

const styles = StyleSheet.create({
  frame: { paddingHorizontal: 16, paddingBottom: 34 },
  grabRow: { alignItems: 'center', marginHorizontal: -16, paddingTop: 16, paddingBottom: 12 },
  grabber: { width: 40, height: 4, borderRadius: 2, backgroundColor: qel.input },
});
