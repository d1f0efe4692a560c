/*
 * Renders one sign-in button for a provider, with its logo and title, or with a busy face in their
 * place. The caller owns the state: busy and disabled come in as props, and a press only calls
 * onPress. The measures in signInButton are exported, so that other buttons can take the same
 * form.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { ButtonBusyFace } from '@/ui/controls/ButtonBusyFace';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import type { OAuthProviderName } from '../authContext';
import { GoogleLogo } from './GoogleLogo';

const INK = '#1F1F1F';

export interface SocialButtonProps {
  provider: OAuthProviderName;
  busy: boolean;
  /**
   * Blocks presses, as busy does, but also dims the button. With both set, the button keeps its
   * full opacity.
   */
  disabled: boolean;
  onPress: () => void;
}

/** White, as the providers want their buttons. */
export function SocialButton({ provider, busy, disabled, onPress }: SocialButtonProps) {
  const { t } = useTranslation('qel');
  // Whatever is not 'google' gets Apple's title here and Apple's logo below. A third provider
  // needs a case of its own in both places.
  const title = t(provider === 'google' ? 'auth.continueWithGoogle' : 'auth.signInWithApple');

  return (
    <Touchable
      role="button"
      aria-label={busy ? t('auth.signingIn') : title}
      aria-busy={busy}
      aria-disabled={disabled || busy}
      disabled={disabled || busy}
      onPress={onPress}
      style={[styles.button, disabled && !busy && styles.dimmed]}
    >
      {busy ? (
        <ButtonBusyFace
          title={title}
          busyTitle={t('auth.signingIn')}
          size={15}
          weight="semi"
          color={INK}
        />
      ) : (
        <>
          {provider === 'google' ? (
            <GoogleLogo size={18} />
          ) : (
            <Ionicons name="logo-apple" size={20} color={INK} />
          )}
          <QText size={15} weight="semi" color={INK}>
            {title}
          </QText>
        </>
      )}
    </Touchable>
  );
}

/** The form that all ways in share. */
export const signInButton = {
  height: 48,
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 10,
  borderRadius: 8,
} as const;

const styles = StyleSheet.create({
  button: { ...signInButton, backgroundColor: '#FFFFFF' },
  dimmed: { opacity: 0.4 },
});
