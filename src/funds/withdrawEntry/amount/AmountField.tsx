import { useContext, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel, qelFont } from '@/ui/tokens';
import { withdrawAmountFontSize, withdrawAmountLineHeight } from './withdrawAmount';

interface AmountFieldProps {
  value: string;
  onChange: (text: string) => void;
  /** Null: the most is not known. */
  onMax: (() => void) | null;
}

export function AmountField({ value, onChange, onMax }: AmountFieldProps) {
  const { t } = useTranslation('qel');
  const textSizeCap = useContext(TextSizeCap);
  const input = useRef<TextInput>(null);
  const fontSize = withdrawAmountFontSize(value.length);
  const lineHeight = withdrawAmountLineHeight(fontSize);
  const text = { size: fontSize, weight: 'semi', numberOfLines: 1 } as const;

  return (
    <View style={styles.row}>
      <View style={styles.amount}>
        {/* Unseen, it gives the input the width of its text, so that the unit follows. */}
        <QText {...text} aria-hidden style={[styles.measure, { lineHeight }]}>
          {value || '0'}
        </QText>
        <TextInput
          ref={input}
          autoFocus
          aria-label={t('withdraw.amount')}
          value={value}
          onChangeText={onChange}
          placeholder="0"
          placeholderTextColor={qel.text}
          keyboardType="decimal-pad"
          maxFontSizeMultiplier={textSizeCap}
          cursorColor={qel.accent}
          selectionColor={qel.accent}
          style={[styles.input, { fontSize }]}
        />
      </View>
      <Pressable accessible={false} tabIndex={-1} onPress={() => input.current?.focus()}>
        <QText {...text} color={qel.sub} style={{ lineHeight }}>
          USDC
        </QText>
      </Pressable>
      <Touchable
        role="button"
        aria-label={t('withdraw.max')}
        aria-disabled={!onMax}
        disabled={!onMax}
        hitSlop={10}
        onPress={() => onMax?.()}
        style={({ pressed }) => [styles.max, !onMax ? styles.off : pressed && styles.pressed]}
      >
        <QText size={13} weight="med" color={qel.accent}>
          {t('withdraw.max')}
        </QText>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  // A long amount sends what follows it to the next line.
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  amount: { maxWidth: '100%' },
  // Room for the caret behind the last digit.
  measure: { opacity: 0, paddingRight: 4 },
  input: {
    position: 'absolute',
    inset: 0,
    padding: 0,
    margin: 0,
    borderWidth: 0,
    fontFamily: qelFont.semi,
    fontVariant: ['tabular-nums'],
    color: qel.text,
    // In a browser: the caret shows the focus.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  max: {
    height: 30,
    justifyContent: 'center',
    marginLeft: 'auto',
    paddingHorizontal: 14,
    borderRadius: 15,
    backgroundColor: qel.accentBg,
  },
  off: { opacity: 0.4 },
  pressed: { opacity: 0.7 },
});
