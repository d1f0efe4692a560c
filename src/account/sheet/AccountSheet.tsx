import { useEffect, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { noteOpenSheet } from '@/ui/openSheets';
import { Sheet } from '@/ui/sheets/Sheet';
import { SheetScrollView } from '@/ui/sheets/SheetScrollView';
import { Text } from '@/ui/Text';
import { spacing } from '@/ui/tokens';

export interface AccountSheetProps {
  open: boolean;
  onClose: () => void;
}

/** The frame of the account page's sheets. What was typed or told in one is gone when it closes. */
export function AccountSheet({
  title,
  children,
  ...sheet
}: AccountSheetProps & { title: string; children: ReactNode }) {
  const { open, onClose } = sheet;
  // Beneath another page it would take that one's back key.
  useEffect(() => (open ? noteOpenSheet(onClose) : undefined), [open, onClose]);
  return (
    <Sheet {...sheet} label={title} keepMounted={false}>
      <SheetScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Text variant="heading" role="heading">
          {title}
        </Text>
        {children}
      </SheetScrollView>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  content: { gap: spacing.md, paddingHorizontal: spacing.gutter },
});
