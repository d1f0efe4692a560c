import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { backKey } from '@/platform/backKey';
import { AlertText } from '@/ui/AlertText';
import { ButtonBusyFace } from '@/ui/controls/ButtonBusyFace';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { CODE_LENGTH, type SignIn } from './useSignIn';

export function CodeStep({
  email,
  code,
  busy,
  formError,
  resendWait,
  enterCode,
  resendCode,
  backToEmail,
}: SignIn) {
  const { t } = useTranslation('qel');

  // The key belongs to this step: it never leaves the screen from here.
  const onBackKey = useEffectEvent(backToEmail);
  useEffect(() => backKey.take(() => onBackKey()), []);

  return (
    <View style={styles.step}>
      <Touchable
        role="button"
        aria-label={t('withdraw.back')}
        onPress={backToEmail}
        hitSlop={8}
        style={styles.back}
      >
        <Ionicons name="chevron-back" size={24} color={qel.text} />
      </Touchable>
      <QText role="heading" size={24} weight="semi">
        {t('auth.enterCodeTitle')}
      </QText>
      <QText color={qel.sub} style={styles.sentTo}>
        {t('auth.codeSentTo', { email })}
      </QText>

      <View style={styles.boxes}>
        {Array.from({ length: CODE_LENGTH }, (_, place) => (
          <View
            key={place}
            style={[styles.box, !busy && place === code.length && styles.nextBox]}
            aria-hidden
          >
            <QText size={22} weight="semi">
              {code[place] ?? ''}
            </QText>
          </View>
        ))}
        {/* No maximum length: it would cut a pasted code before its blanks are gone. */}
        <TextInput
          aria-label={t('auth.verificationCode')}
          value={code}
          onChangeText={(text) => void enterCode(text)}
          autoFocus
          inputMode="numeric"
          autoComplete="one-time-code"
          caretHidden
          contextMenuHidden
          selectionColor="transparent"
          style={styles.field}
        />
      </View>

      <View style={styles.status}>
        {busy === 'verifying' ? (
          <View role="progressbar" aria-label={t('auth.verifying')} style={styles.verifying}>
            <ActivityIndicator aria-hidden size="small" color={qel.sub} />
            <QText size={13} color={qel.sub}>
              {t('auth.verifying')}
            </QText>
          </View>
        ) : (
          formError !== '' && <AlertText size={13}>{formError}</AlertText>
        )}
      </View>
      <ResendControl busy={busy} wait={resendWait} onPress={() => void resendCode()} />
    </View>
  );
}

function ResendControl({
  busy,
  wait,
  onPress,
}: {
  busy: SignIn['busy'];
  wait: number;
  onPress: () => void;
}) {
  const { t } = useTranslation('qel');
  const isDisabled = !!busy || wait > 0;
  return (
    <Touchable
      role="button"
      aria-disabled={isDisabled}
      aria-busy={busy === 'resending'}
      disabled={isDisabled}
      onPress={onPress}
      hitSlop={8}
      style={styles.resend}
    >
      {busy === 'resending' ? (
        <ButtonBusyFace
          title={t('auth.resendCode')}
          busyTitle={t('auth.sending')}
          size={14}
          weight="med"
          color={qel.sub}
        />
      ) : (
        <QText weight="med" color={isDisabled ? qel.muted : qel.text}>
          {wait > 0 ? t('auth.resendCodeIn', { n: wait }) : t('auth.resendCode')}
        </QText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  step: { flex: 1, paddingHorizontal: 20 },
  back: { width: 40, height: 44, marginLeft: -8, justifyContent: 'center', marginBottom: 16 },
  sentTo: { marginTop: 5 },
  boxes: { flexDirection: 'row', gap: 8, marginTop: 28 },
  box: {
    flex: 1,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: qel.input,
  },
  nextBox: { borderColor: qel.accent },
  field: { position: 'absolute', inset: 0, opacity: 0, fontSize: 16 },
  status: { height: 44, justifyContent: 'center' },
  verifying: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  resend: { alignSelf: 'flex-start', minHeight: 24 },
});
