import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { FadeIn } from '@/ui/loading/FadeIn';
import { QText } from '@/ui/QText';
import { colors, qel } from '@/ui/tokens';
import type { TerminalToastSource } from './createTerminalToast';

const ICONS = {
  ok: { name: 'checkmark-circle', color: qel.up },
  info: { name: 'time-outline', color: qel.sub },
  warn: { name: 'alert-circle', color: colors.margin.caution },
  err: { name: 'alert-circle', color: qel.down },
} as const;

/** Over the top of the terminal. Touches go through it. */
export function TerminalToast({ store }: Pick<TerminalToastSource, 'store'>) {
  const message = useStore(store, (toast) => toast.message);
  return (
    // The frame stays: a reader announces what changes in a region it knows.
    <View aria-live="polite" style={styles.place}>
      {message && (
        <FadeIn key={`${message.about} ${message.text}`}>
          <View style={styles.box}>
            <Ionicons {...ICONS[message.kind]} size={18} aria-hidden />
            {/* Whether anything was sent may stand at the end of a failure: it is never cut. */}
            <View style={styles.texts}>
              {message.about && (
                <QText size={11} color={qel.hint} numberOfLines={1}>
                  {message.about}
                </QText>
              )}
              <QText
                size={13}
                numberOfLines={
                  ['err', 'warn'].includes(message.kind) ? undefined : message.about ? 2 : 3
                }
              >
                {message.text}
              </QText>
            </View>
          </View>
        </FadeIn>
      )}
    </View>
  );
}

export const floatingBar = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: 10,
  minHeight: 44,
  paddingHorizontal: 14,
  paddingVertical: 10,
  borderRadius: 10,
  borderWidth: 1,
  borderColor: qel.line,
  backgroundColor: qel.input,
} as const;

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 6, left: 8, right: 8, pointerEvents: 'none' },
  // With two lines it still ends above the ticket.
  box: { ...floatingBar, paddingVertical: 6 },
  // A long word breaks instead of leaving the box.
  texts: { flex: 1, minWidth: 0 },
});
