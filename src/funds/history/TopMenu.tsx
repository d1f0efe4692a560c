import { useEffect, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Modal, Pressable, StyleSheet, View } from 'react-native';
import { FadeIn } from '@/ui/loading/FadeIn';
import { noteOpenSheet } from '@/ui/openSheets';
import { qel } from '@/ui/tokens';

interface TopMenuProps {
  open: boolean;
  /** Where it hangs from, in the window. */
  top: number;
  onClose: () => void;
  testID?: string;
  /** The options. */
  children: ReactNode;
}

/** A panel that hangs from a header, above the dimmed page. */
export function TopMenu({ open, top, onClose, testID, children }: TopMenuProps) {
  const { t } = useTranslation('qel');
  useEffect(() => (open ? noteOpenSheet(onClose) : undefined), [open, onClose]);
  if (!open) return null;
  const edge = Math.max(0, top);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      onRequestClose={onClose}
    >
      <FadeIn style={styles.window} testID={testID}>
        {/* First, so that the focus enters the options and not the way out of them. */}
        <View style={[styles.panel, { top: edge }]}>{children}</View>
        <Pressable aria-hidden tabIndex={-1} onPress={onClose} style={{ height: edge }} />
        <Pressable
          role="button"
          aria-label={t('deposit.close')}
          onPress={onClose}
          style={styles.scrim}
        />
      </FadeIn>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 1,
    paddingHorizontal: 16,
    paddingBottom: 8,
    borderBottomLeftRadius: 14,
    borderBottomRightRadius: 14,
    backgroundColor: qel.bg,
  },
  scrim: { flex: 1, backgroundColor: 'rgba(0,0,0,0.55)', outlineWidth: 0 },
});
