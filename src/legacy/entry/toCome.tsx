import { StyleSheet } from 'react-native';
import { Screen } from '@/ui/frame/Screen';
import { Sheet } from '@/ui/sheets/Sheet';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';
import type { OlderSheetProps } from './LateSheet';

/** Stands at the address of a screen that is not built yet. */
export function screenToCome(name: string) {
  return function ScreenToCome() {
    return (
      <Screen>
        <Text variant="title" role="heading">
          {name}
        </Text>
      </Screen>
    );
  };
}

/** Stands for a sheet that is not built yet, and tells what it is about. */
export function sheetToCome<About>(name: string) {
  return function SheetToCome({ open, onClose, ...about }: OlderSheetProps & About) {
    return (
      <Sheet open={open} onClose={onClose} label={name}>
        <Text variant="heading" role="heading" style={styles.line}>
          {name}
        </Text>
        <Text style={styles.line}>{JSON.stringify(about)}</Text>
      </Sheet>
    );
  };
}

const styles = StyleSheet.create({ line: { paddingHorizontal: spacing.gutter } });
