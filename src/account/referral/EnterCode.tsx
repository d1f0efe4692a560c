import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { View, type TextInput } from 'react-native';
import { applyReferralCode } from '@/auth/profile/referral';
import { attempt } from '@/core/attempt';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { haptics } from '@/platform/haptics';
import { AccentButton } from '@/ui/controls/AccentButton';
import { TextBox } from '@/ui/controls/TextBox';
import { useAction } from '@/ui/controls/useAction';
import { normalizeReferralCode, referralCodeDisplay } from './referralCode';
import { referralFailure } from './referralFailure';
import { referralStyles } from './referralStyles';

/** The page has come to rest, so that a keyboard does not rise while it moves. */
export const REFERRAL_CODE_FOCUS_DELAY_MS = 250;
const CODE_MIN_LEN = 3;

/** @param startsFocused whoever came to enter a code can type at once */
export function EnterCode({ startsFocused }: { startsFocused: boolean }) {
  const { t } = useTranslation('qel');
  const box = useRef<TextInput>(null);
  const [code, setCode] = useState('');
  const applying = useAction(async () => {
    await applyReferralCode(normalizeReferralCode(code));
    attempt(haptics.success);
  });

  useEffect(() => {
    if (!startsFocused) return undefined;
    const timer = sureTimeout(() => box.current?.focus(), REFERRAL_CODE_FOCUS_DELAY_MS);
    return () => clearSure(timer);
  }, [startsFocused]);

  return (
    <View style={referralStyles.card}>
      <TextBox
        ref={box}
        label={t('home.promoEnterCode')}
        aria-label={t('growth.enterCodeTitle')}
        placeholder="ABC123"
        value={code}
        onChangeText={(text) => {
          setCode(referralCodeDisplay(text));
          applying.reset();
        }}
        readOnly={applying.busy}
        autoCapitalize="characters"
        autoCorrect={false}
        autoComplete="off"
        keyboardType="ascii-capable"
        error={
          applying.error === null
            ? undefined
            : referralFailure(applying.error, t, t('growth.enterCodeFailed'))
        }
      />
      <AccentButton
        title={t('growth.enterCodeApply')}
        height={44}
        disabled={code.length < CODE_MIN_LEN}
        busy={applying.busy}
        busyTitle=""
        onPress={() => void applying.run()}
      />
    </View>
  );
}
