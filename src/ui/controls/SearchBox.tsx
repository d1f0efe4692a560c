import Ionicons from '@expo/vector-icons/Ionicons';
import { useState, type Ref } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { qel, qelFont } from '../tokens';
import { INPUT_BOX_HEIGHT } from './InputBox';
import { Touchable } from './Touchable';

interface SearchBoxProps {
  ref?: Ref<TextInput>;
  value: string;
  onChangeText: (text: string) => void;
  placeholder: string;
  /** With a name for it, a button empties the box. */
  clearLabel?: string;
  /** Told what the box says when the search key is pressed. */
  onSubmit?: (text: string) => void;
}

export function SearchBox({
  ref,
  value,
  onChangeText,
  placeholder,
  clearLabel,
  onSubmit,
}: SearchBoxProps) {
  const [isFocused, setIsFocused] = useState(false);
  return (
    <View style={[styles.box, isFocused && styles.focused]}>
      <Ionicons name="search" size={16} color={qel.sub} aria-hidden />
      <TextInput
        ref={ref}
        role="searchbox"
        aria-label={placeholder}
        value={value}
        onChangeText={onChangeText}
        placeholder={placeholder}
        placeholderTextColor={qel.hint}
        autoCapitalize="characters"
        autoCorrect={false}
        returnKeyType="search"
        onSubmitEditing={({ nativeEvent }) => onSubmit?.(nativeEvent.text)}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={styles.input}
      />
      {clearLabel && value !== '' && (
        <Touchable
          role="button"
          aria-label={clearLabel}
          onPress={() => onChangeText('')}
          hitSlop={12}
        >
          <Ionicons name="close-circle" size={16} color={qel.sub} />
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    height: INPUT_BOX_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
    backgroundColor: qel.input,
  },
  focused: { borderColor: qel.sub },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontFamily: qelFont.reg,
    fontSize: 14,
    color: qel.text,
    // In a browser: the box around it shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
