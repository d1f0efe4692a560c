import { useContext } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { fittedSize } from '@/platform/fittedSize';
import { textScale } from './textScale';
import { markRoom, textLineHeight, TextSizeCap } from './textSize';
import { qel, qelFont } from './tokens';

export interface QTextProps extends TextProps {
  size?: number;
  weight?: keyof typeof qelFont;
  color?: string;
}

/**
 * A number, and at most its unit: "≈ $1,234.50", "−0.12345 BTC". No two parts take the same signs: the
 * phone's engine would try all ways to share them out, for milliseconds.
 */
const FIGURE = /^[^\p{L}\d]*\d[^\p{L}]*(?:\p{L}+[^\p{L}]*)?$/u;

/**
 * So many characters have room wherever a figure stands. To fit a text, Android measures it six
 * times and more: only long ones are worth it.
 */
const ROOMY_LENGTH = 10;

/** The text of the main tab family. Inside another one it colours a run of that text. */
export function QText({ size = 14, weight = 'reg', color = qel.text, style, ...text }: QTextProps) {
  const screenCap = useContext(TextSizeCap);
  const cap = text.maxFontSizeMultiplier ?? screenCap;
  const scale = textScale(cap);
  const line = text.numberOfLines === 1 ? String(text.children) : '';
  // Without its last digits it would be another amount.
  const isLongFigure = line.length * scale > ROOMY_LENGTH && FIGURE.test(line);
  const isFitted = text.adjustsFontSizeToFit ?? isLongFigure;
  return (
    <Text
      lineBreakStrategyIOS="hangul-word"
      {...text}
      maxFontSizeMultiplier={cap}
      adjustsFontSizeToFit={isFitted}
      style={[
        styles.room,
        {
          fontFamily: qelFont[weight],
          fontSize: isFitted ? fittedSize(size, scale) : size,
          lineHeight: textLineHeight(size),
          color,
          // A moving price must not shift what stands beside it.
          fontVariant: ['tabular-nums'],
        },
        style,
      ]}
    />
  );
}

// Registered: in a browser a plain record would win over the margins of a registered one.
const styles = StyleSheet.create({ room: markRoom });
