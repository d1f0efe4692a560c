/*
 * Shows the e-mail step or the code step of the sign-in, and redirects to the root as soon as
 * there is a session. The state of both steps comes from one useSignIn call up here, so the
 * address and the countdown survive the change from one step to the other.
 */
import { Redirect } from 'expo-router';
import { Keyboard, Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/platform/keyboardHeight';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { qel } from '@/ui/tokens';
import { useIsAuthenticated } from '../authContext';
import { CodeStep } from './CodeStep';
import { EmailStep } from './EmailStep';
import { useSignIn } from './useSignIn';

export function WelcomeScreen() {
  const signIn = useSignIn();
  const isSignedIn = useIsAuthenticated();
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  // The larger of the two and not their sum: an inset of 34 gives 50 without a keyboard, and a
  // keyboard of 300 gives 316. The shared value moves the padding without a React render.
  const aboveKeyboard = useAnimatedStyle(() => ({
    paddingBottom: Math.max(bottom, keyboard.get()) + 16,
  }));

  // The session leads: the entry gate knows where its user belongs.
  if (isSignedIn) return <Redirect href="/" />;

  return (
    <SafeScreenView style={styles.screen}>
      <Animated.View style={[styles.step, aboveKeyboard]}>
        {/* A tap beside the controls is for whoever wants the keyboard gone. */}
        <Pressable accessible={false} onPress={Keyboard.dismiss} style={styles.step}>
          {signIn.step === 'email' ? <EmailStep {...signIn} /> : <CodeStep {...signIn} />}
        </Pressable>
      </Animated.View>
    </SafeScreenView>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  step: { flex: 1 },
});
