import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import {
  answerDialog,
  dialogStore,
  dismissQuestions,
  type DialogButton,
  type OpenDialog,
} from '@/platform/dialogs';
import { KitButton, type KitButtonLook } from '../controls/KitButton';
import { FadeIn } from '../loading/FadeIn';
import { useDelayedFlag } from '../loading/useDelayedFlag';
import { QText } from '../QText';
import { SECOND_TAP_MS } from '../secondTap';
import { qel } from '../tokens';
import { Toast } from './ToastHost';

/** Characters that fit on one of two buttons side by side, on a small phone. */
const MOST_BESIDE = 16;

/** Draws the dialogs of `@/platform/dialogs`, one after the other. Mounted once for the app. */
export function DialogHost() {
  const dialog = useStore(dialogStore, ({ open }) => open[0]);
  useEffect(() => dismissQuestions, []);
  const [hasAsked, setHasAsked] = useState(false);
  if (dialog && !hasAsked) setHasAsked(true);
  const isSecondTapOver = useDelayedFlag(!dialog, SECOND_TAP_MS);
  if (dialog) return <Dialog key={dialog.id} {...dialog} />;
  // Two quick taps on "Cancel" must not press what lies beneath it.
  return hasAsked && !isSecondTapOver ? <View collapsable={false} style={styles.shield} /> : null;
}

function Dialog({ id, title, message, buttons, dismissible }: OpenDialog) {
  const { t } = useTranslation('qel');
  const wayOut = buttons.find(({ kind }) => kind === 'cancel');
  const canDismiss = dismissible ?? wayOut !== undefined;
  const dismiss = () => {
    if (canDismiss) answerDialog(id, wayOut?.key ?? null);
  };
  const isReadable = useDelayedFlag(true, SECOND_TAP_MS);
  const isPair = buttons.length === 2 && buttons.every(({ label }) => label.length <= MOST_BESIDE);
  const firstPlain = buttons.find(({ kind = 'plain' }) => kind === 'plain');
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="none"
      onRequestClose={dismiss}
      aria-label={title || message}
    >
      <FadeIn style={styles.window}>
        <View style={styles.card}>
          {title !== '' && (
            <QText size={17} weight="semi" role="heading" style={styles.text}>
              {title}
            </QText>
          )}
          {message !== undefined && (
            <ScrollView style={styles.message} contentContainerStyle={styles.messageRoom}>
              <QText selectable color={qel.sub} style={styles.text}>
                {message}
              </QText>
            </ScrollView>
          )}
          <View style={[styles.buttons, isPair && styles.pair]}>
            {buttons.map((button) => (
              <View key={button.key} style={isPair && styles.half}>
                <KitButton
                  {...lookOf(button, button === firstPlain)}
                  title={button.label}
                  style={styles.button}
                  onPress={() => answerDialog(id, button.key)}
                />
              </View>
            ))}
          </View>
        </View>
        {canDismiss && (
          <Pressable
            // With a "cancel" beside it a reader needs no second one, least of all called "Close".
            {...(wayOut ? UNNAMED : { role: 'button', 'aria-label': t('deposit.close') })}
            onPress={dismiss}
            style={styles.beside}
          />
        )}
        {/* Takes the touches itself: in a browser they would reach the page beneath. */}
        {!isReadable && <View collapsable={false} style={styles.shield} />}
      </FadeIn>
      <Toast />
    </Modal>
  );
}

const UNNAMED = { accessible: false, 'aria-hidden': true, tabIndex: -1 } as const;

/** One button stands out, so that a choice of three does not shout. */
function lookOf({ kind }: DialogButton, isMain: boolean): KitButtonLook {
  if (kind === 'destructive') return { fill: qel.down, color: qel.onAccent, weight: 'semi' };
  if (isMain) return { fill: qel.accent, color: qel.onAccent, weight: 'semi' };
  return { fill: qel.input, color: qel.text, weight: 'med' };
}

const styles = StyleSheet.create({
  window: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
  // Nobody sees its colour. Without any, a phone lets the sliders beneath have the touch.
  shield: { position: 'absolute', inset: 0, zIndex: 2, backgroundColor: '#00000001' },
  card: {
    width: '100%',
    maxWidth: 340,
    maxHeight: '100%',
    zIndex: 1,
    padding: 20,
    borderRadius: 14,
    backgroundColor: qel.card,
  },
  text: { textAlign: 'center' },
  message: { flexGrow: 0, flexShrink: 1, marginTop: 5, marginBottom: -3 },
  // For what a text needs beyond its lines: a short one would scroll by that much.
  messageRoom: { paddingVertical: 3 },
  buttons: { gap: 8, marginTop: 20 },
  pair: { flexDirection: 'row' },
  half: { flex: 1 },
  // With large texts a label takes two lines, and the button beside it stays as high.
  button: { flexGrow: 1, height: 'auto', minHeight: 44, paddingVertical: 6 },
  beside: { position: 'absolute', inset: 0, outlineWidth: 0 },
});
