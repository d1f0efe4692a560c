import Ionicons from '@expo/vector-icons/Ionicons';
import { useContext, useEffect, useRef, useState } from 'react';
import {
  Pressable,
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { CAN_SELECT_ON_FOCUS } from '@/platform/focusSelection';
import { hintElement } from '@/platform/hintElement';
import { QText } from '../QText';
import { textScale } from '../textScale';
import { TextSizeCap } from '../textSize';
import { qel, qelFont } from '../tokens';
import { Touchable } from './Touchable';

export const INPUT_BOX_HEIGHT = 40;
const PADDING = 12;
/** The widest, as a share of its size. */
const DIGIT_WIDTH = 0.65;
const LEAST_SIZE = 8;

export interface InputBoxProps {
  value: string;
  onChangeText?: (text: string) => void;
  placeholder: string;
  /** Stands above what was typed. Default: the placeholder, which is gone by then. */
  name?: string;
  /** The name stands above the box already. */
  hidesName?: boolean;
  editable?: boolean;
  unit?: string;
  /** With it the unit is a button. */
  onUnitPress?: () => void;
  unitAccessibilityLabel?: string;
  invalid?: boolean;
  /** A longer text is refused as a whole: a number without its last digits is another one. */
  maxLength?: number;
  /** Also takes a minus: the keypad for amounts has none. */
  isSigned?: boolean;
  /** The next digit replaces what the box holds: false once that is what the user has typed. */
  selectsAllOnTap?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A number to type. Its height stays the same, so that nothing below it jumps. */
export function InputBox({
  value,
  onChangeText,
  placeholder,
  name = placeholder,
  hidesName = false,
  editable = true,
  unit,
  onUnitPress,
  unitAccessibilityLabel,
  invalid = false,
  maxLength = Infinity,
  isSigned = false,
  selectsAllOnTap = false,
  onFocus,
  onBlur,
  style,
}: InputBoxProps) {
  const [isFocused, setIsFocused] = useState(false);
  const [selection, setSelection] = useState<TextInputProps['selection']>();
  const input = useRef<TextInput>(null);
  useEffect(() => hintElement(input.current, unit), [unit]);
  const textSizeCap = useContext(TextSizeCap);
  const hasName = value !== '' && !hidesName;
  // A number that is too long loses its end, and on a phone nothing shows that digits are missing.
  const [width, setWidth] = useState(Infinity);
  const fitting = (width - PADDING) / (value.length * DIGIT_WIDTH * textScale(textSizeCap));
  const fontSize = Math.max(LEAST_SIZE, Math.min(hasName ? 14 : 13, fitting));
  const all = { start: 0, end: value.length };
  return (
    <View style={[styles.box, isFocused && styles.focused, invalid && styles.invalid, style]}>
      {hasName && (
        <QText size={9} color={qel.hint} numberOfLines={1} style={styles.name}>
          {name}
        </QText>
      )}
      <TextInput
        ref={input}
        aria-label={name}
        // 100 USDC and 100 SOL are not the same order.
        accessibilityHint={unit}
        aria-invalid={invalid}
        value={value}
        onChangeText={(text) => {
          if (text.length <= Math.max(maxLength, value.length)) onChangeText?.(text);
        }}
        placeholder={placeholder}
        placeholderTextColor={qel.hint}
        readOnly={!editable}
        maxFontSizeMultiplier={textSizeCap}
        keyboardType={isSigned ? 'numeric' : 'decimal-pad'}
        selectTextOnFocus={selectsAllOnTap && CAN_SELECT_ON_FOCUS}
        selection={selectsAllOnTap && isFocused ? selection : undefined}
        // A tap into a box that has the focus already only moves its caret.
        onSelectionChange={({ nativeEvent: { selection: next } }) => {
          if (selectsAllOnTap && next.end - next.start < all.end) setSelection(all);
        }}
        onFocus={() => {
          setIsFocused(true);
          onFocus?.();
        }}
        onBlur={() => {
          setIsFocused(false);
          onBlur?.();
        }}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        style={[styles.input, { fontSize }, hasName && styles.filled, !editable && styles.fixed]}
      />
      {unit !== undefined &&
        (onUnitPress ? (
          <Touchable
            role="button"
            aria-label={unitAccessibilityLabel ? `${unitAccessibilityLabel} ${unit}` : unit}
            onPress={onUnitPress}
            hitSlop={{ top: 12, bottom: 12, left: 10, right: 10 }}
            style={styles.unit}
          >
            <QText size={12} weight="med" numberOfLines={1}>
              {unit}
            </QText>
            <Ionicons name="caret-down" size={9} color={qel.sub} />
          </Touchable>
        ) : (
          <Pressable
            accessible={false}
            tabIndex={-1}
            onPress={() => input.current?.focus()}
            style={styles.fixedUnit}
          >
            <QText size={12} color={qel.hint} numberOfLines={1}>
              {unit}
            </QText>
          </Pressable>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    height: INPUT_BOX_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 8,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: qel.input,
    backgroundColor: qel.input,
  },
  focused: { borderColor: qel.sub },
  invalid: { borderColor: qel.down },
  name: { position: 'absolute', top: 3, left: 8 },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    paddingLeft: 8,
    paddingRight: PADDING - 8,
    fontFamily: qelFont.med,
    fontVariant: ['tabular-nums'],
    color: qel.text,
    // In a browser: the box around it shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  filled: { paddingTop: 11 },
  fixed: { opacity: 0.5 },
  fixedUnit: { height: '100%', marginRight: -8, paddingRight: 8, justifyContent: 'center' },
  unit: { flexDirection: 'row', alignItems: 'center', gap: 3 },
});
