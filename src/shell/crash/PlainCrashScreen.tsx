import { Pressable, StyleSheet, Text, View } from 'react-native';
import { qel } from '@/ui/tokens';
import { crashStyles } from './crashStyles';
import { CRASH_TEXTS, type CrashActions } from './crashTexts';

/** Draws with neither the text tables nor the component kit. */
export function PlainCrashScreen({ retry, restart }: CrashActions) {
  return (
    <View style={crashStyles.screen}>
      <View style={crashStyles.column}>
        <Text role="heading" style={[crashStyles.title, styles.title]}>
          {CRASH_TEXTS.title}
        </Text>
        <Text style={[crashStyles.body, styles.body]}>{CRASH_TEXTS.body}</Text>
        <View style={crashStyles.actions}>
          <Pressable role="button" onPress={retry} style={[styles.button, styles.primary]}>
            <Text style={styles.primaryLabel}>{CRASH_TEXTS.tryAgain}</Text>
          </Pressable>
          <Pressable role="button" onPress={restart} style={[styles.button, styles.secondary]}>
            <Text style={styles.secondaryLabel}>{CRASH_TEXTS.restart}</Text>
          </Pressable>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  title: { color: qel.text, fontSize: 18, fontWeight: '600' },
  body: { color: qel.sub, fontSize: 14, lineHeight: 19 },
  button: { height: 44, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  primary: { backgroundColor: qel.accent },
  primaryLabel: { color: qel.onAccent, fontSize: 14, fontWeight: '600' },
  secondary: { backgroundColor: qel.input },
  secondaryLabel: { color: qel.text, fontSize: 14, fontWeight: '500' },
});
