import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { Text } from '../Text';
import { colors, fonts, fontSize, hairlineWidth, radii, spacing } from '../tokens';

interface InputProps extends TextInputProps {
  /** Above the box. */
  label?: string;
  /** Below the box. */
  hint?: string;
  /** In place of the hint. */
  error?: string;
  /** In digits and letters of one width. */
  mono?: boolean;
}

/** The text box of the base screens. */
export function Input({ label, hint, error, mono = false, style, ...field }: InputProps) {
  const isInvalid = !!error;
  const note = error || hint;
  return (
    <View style={styles.column}>
      {!!label && <Text variant="label">{label}</Text>}
      <TextInput
        aria-label={label}
        aria-invalid={isInvalid}
        placeholderTextColor={colors.text.muted}
        {...field}
        style={[styles.box, mono && styles.mono, isInvalid && styles.invalid, style]}
      />
      {!!note && (
        <Text variant="caption" role="status" color={isInvalid ? colors.pnl.loss : undefined}>
          {note}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.xs },
  box: {
    height: 52,
    paddingHorizontal: spacing.lg,
    borderRadius: radii.button,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
    backgroundColor: colors.bg.raised,
    fontFamily: fonts.body.regular,
    fontSize: fontSize.body,
    color: colors.text.primary,
  },
  mono: { fontFamily: fonts.mono.regular },
  invalid: { borderColor: colors.pnl.loss },
});
