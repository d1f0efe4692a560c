/*
 * Fills the screen with one fixed notice and offers no control to leave it.
 */
import { StyleSheet, Text, View } from 'react-native';
import { colors, fonts, fontSize, spacing } from '@/ui/tokens';

/** In place of the whole app. English only: such a build is not meant for anybody. */
export function MisconfiguredBuild() {
  // The words stand here and not in the translations, and there are no props, state or context to
  // read. The notice can therefore render before sign-in or i18n is set up; only the style tokens
  // are needed.
  return (
    <View style={styles.screen}>
      <Text role="heading" style={styles.title}>
        This build is misconfigured.
      </Text>
      <Text style={styles.text}>
        Sign-in credentials are missing. Please install an official Vorlo release.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.sm,
    padding: spacing.xl,
    backgroundColor: colors.bg.base,
  },
  title: {
    color: colors.text.primary,
    fontFamily: fonts.body.semibold,
    fontSize: fontSize.body,
    textAlign: 'center',
  },
  text: {
    color: colors.text.secondary,
    fontFamily: fonts.body.regular,
    fontSize: fontSize.secondary,
    textAlign: 'center',
  },
});
