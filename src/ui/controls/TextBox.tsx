import { useState, type Ref } from 'react';
import { StyleSheet, TextInput, View, type TextInputProps } from 'react-native';
import { AlertText } from '../AlertText';
import { QText } from '../QText';
import { qel, qelFont } from '../tokens';

interface TextBoxProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  label: string;
  /** Below the box. */
  hint?: string;
  /** In place of the hint. */
  error?: string;
}

/** A text to type, with its name above and what can be said about it below. The base screens have `Input`. */
export function TextBox({ label, hint, error, onFocus, onBlur, ...field }: TextBoxProps) {
  const [isFocused, setIsFocused] = useState(false);
  const isFixed = field.readOnly ?? false;
  return (
    <View style={styles.column}>
      <QText size={13} color={qel.sub}>
        {label}
      </QText>
      <TextInput
        aria-label={label}
        aria-invalid={error !== undefined}
        placeholderTextColor={qel.hint}
        {...field}
        onFocus={(event) => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        style={[
          styles.box,
          isFocused && styles.focused,
          error !== undefined && styles.invalid,
          isFixed && styles.fixed,
        ]}
      />
      {error !== undefined && <AlertText size={12}>{error}</AlertText>}
      {error === undefined && hint !== undefined && (
        <QText size={12} role="status" color={qel.sub}>
          {hint}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 6 },
  box: {
    height: 48,
    paddingHorizontal: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
    backgroundColor: qel.input,
    fontFamily: qelFont.med,
    fontSize: 16,
    color: qel.text,
    // In a browser: the border shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  focused: { borderColor: qel.sub },
  invalid: { borderColor: qel.down },
  fixed: { opacity: 0.5 },
});
