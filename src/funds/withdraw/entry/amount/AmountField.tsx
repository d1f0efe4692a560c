import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, TextInput, View } from 'react-native';
import { hintElement } from '@/platform/hintElement';
import { QText } from '@/ui/QText';
import { qel, qelFont } from '@/ui/tokens';
import { withdrawAmountFontSize, withdrawAmountLineHeight } from './withdrawAmount';

interface AmountFieldProps {
  value: string;
  onChange: (text: string) => void;
}

const UNIT = 'USDC';

/** Larger, a six-digit amount would lose its first digit on a small phone. */
const oneSize = { maxFontSizeMultiplier: 1 };

export function AmountField({ value, onChange }: AmountFieldProps) {
  const { t } = useTranslation('qel');
  const input = useRef<TextInput>(null);
  useEffect(() => hintElement(input.current, UNIT), []);
  const fontSize = withdrawAmountFontSize(value.length);
  const lineHeight = withdrawAmountLineHeight(fontSize);
  const text = { size: fontSize, weight: 'semi', numberOfLines: 1, ...oneSize } as const;

  return (
    <View style={styles.row}>
      <View style={styles.amount}>
        {/*
         * Unseen, it gives the input the width of its text, so that the unit follows. Fitted, it would
         * be narrower than that, and the input would hide its first digits.
         */}
        <QText
          {...text}
          adjustsFontSizeToFit={false}
          aria-hidden
          style={[styles.measure, { lineHeight }]}
        >
          {value || '0'}
        </QText>
        <TextInput
          ref={input}
          autoFocus
          aria-label={t('withdraw.amount')}
          accessibilityHint={UNIT}
          value={value}
          onChangeText={onChange}
          placeholder="0"
          placeholderTextColor={qel.text}
          keyboardType="decimal-pad"
          {...oneSize}
          cursorColor={qel.accent}
          selectionColor={qel.accent}
          style={[styles.input, { fontSize }]}
        />
      </View>
      <Pressable accessible={false} tabIndex={-1} onPress={() => input.current?.focus()}>
        <QText size={20} weight="semi" color={qel.sub} {...oneSize}>
          {UNIT}
        </QText>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  // As high as its largest digits: what stands below must not move while one types.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: withdrawAmountLineHeight(withdrawAmountFontSize(0)),
  },
  amount: { flexShrink: 1 },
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
});
