import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { authConfig } from '@/settings/auth';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Touchable } from '@/ui/controls/Touchable';
import { useDelayedFlag } from '@/ui/loading/useDelayedFlag';
import { QText } from '@/ui/QText';
import { SECOND_TAP_MS } from '@/ui/secondTap';
import { textLineHeight } from '@/ui/textSize';
import { qel, qelFont } from '@/ui/tokens';
import { useAuth } from '../authContext';
import { ConnectWalletLink } from './ConnectWalletLink';
import { LegalLine } from './LegalLine';
import { signInButton, SocialButton } from './SocialButton';
import { offeredProviders, type SignIn } from './useSignIn';
import { WelcomeHero } from './WelcomeHero';

export function EmailStep({
  busy,
  socialError,
  emailForm,
  signInWith,
  openEmailForm,
  ...form
}: SignIn) {
  const { t } = useTranslation('qel');
  const isFree = !busy;

  return (
    <View style={styles.step}>
      <WelcomeHero />
      <View style={styles.controls}>
        {offeredProviders.map((name) => (
          <SocialButton
            key={name}
            provider={name}
            busy={busy === name}
            disabled={!isFree}
            onPress={() => void signInWith(name)}
          />
        ))}
        {socialError !== '' && <ErrorLine text={socialError} />}
        {emailForm === 'closed' ? (
          <Touchable
            role="button"
            aria-disabled={!isFree}
            disabled={!isFree}
            onPress={openEmailForm}
            style={[styles.emailButton, !isFree && styles.dimmed]}
          >
            <Ionicons name="mail-outline" size={18} color={qel.text} aria-hidden />
            <QText size={15} weight="med">
              {t('auth.continueWithEmail')}
            </QText>
          </Touchable>
        ) : (
          <EmailForm {...form} hasFocus={emailForm === 'focused'} busy={busy} disabled={!isFree} />
        )}
        {authConfig.externalWalletEnabled && <ConnectWalletLink disabled={!isFree} />}
        <LegalLine />
      </View>
    </View>
  );
}

interface EmailFormProps extends Pick<
  SignIn,
  'email' | 'setEmail' | 'formError' | 'busy' | 'submitEmail'
> {
  hasFocus: boolean;
  disabled: boolean;
}

function EmailForm({
  email,
  setEmail,
  formError,
  busy,
  submitEmail,
  hasFocus,
  disabled,
}: EmailFormProps) {
  const { t } = useTranslation('qel');
  const { mode } = useAuth();
  // The button stands where the one did that opened the form.
  const isSecondTapOver = useDelayedFlag(true, SECOND_TAP_MS);
  const submit = () => {
    if (isSecondTapOver || email !== '') void submitEmail();
  };

  return (
    <>
      <TextInput
        aria-label={t('auth.emailAddress')}
        value={email}
        onChangeText={setEmail}
        onSubmitEditing={submit}
        autoFocus={hasFocus}
        inputMode="email"
        autoComplete="email"
        autoCapitalize="none"
        autoCorrect={false}
        enterKeyHint="go"
        submitBehavior="submit"
        placeholder="name@example.com"
        placeholderTextColor={qel.hint}
        style={styles.field}
      />
      <View style={styles.problem}>{formError !== '' && <ErrorLine text={formError} />}</View>
      <AccentButton
        title={t('auth.continueWithEmail')}
        busyTitle={t('auth.sending')}
        busy={busy === 'sending'}
        disabled={disabled && busy !== 'sending'}
        height={48}
        textSize={15}
        onPress={submit}
      />
      {mode === 'mock' && (
        <QText size={12} color={qel.sub} style={styles.centred}>
          {t('auth.mockModeHint')}
        </QText>
      )}
    </>
  );
}

function ErrorLine({ text }: { text: string }) {
  return (
    <AlertText size={13} style={styles.centred}>
      {text}
    </AlertText>
  );
}

const styles = StyleSheet.create({
  step: { flex: 1, paddingHorizontal: 20 },
  controls: { gap: 12, paddingTop: 12 },
  dimmed: { opacity: 0.4 },
  centred: { textAlign: 'center' },
  // Its place is kept: the button below must not move under the thumb.
  problem: { minHeight: textLineHeight(13), marginVertical: -6 },
  emailButton: { ...signInButton, backgroundColor: qel.input },
  field: {
    height: 48,
    borderRadius: 8,
    paddingHorizontal: 14,
    backgroundColor: qel.input,
    color: qel.text,
    fontFamily: qelFont.reg,
    fontSize: 16,
    // In place of the ring that browsers draw around a field.
    outlineStyle: 'solid',
    outlineColor: 'transparent',
  },
});
