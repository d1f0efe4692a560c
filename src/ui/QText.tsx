import { useContext } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';
import { markRoom, textLineHeight, TextSizeCap } from './textSize';
import { qel, qelFont } from './tokens';

export interface QTextProps extends TextProps {
  size?: number;
  weight?: keyof typeof qelFont;
  color?: string;
}

/**
 * A number, and at most its unit: "≈ $1,234.50", "−0.12345 BTC". Shorter ones always have room, and
 * those of the book change several times a second.
 */
const FIGURE = /^(?=.{8})[^\p{L}]*\d[^\p{L}]*\p{L}*[^\p{L}]*$/u;

/** The text of the main tab family. Inside another one it colours a run of that text. */
export function QText({ size = 14, weight = 'reg', color = qel.text, style, ...text }: QTextProps) {
  const cap = useContext(TextSizeCap);
  return (
    <Text
      maxFontSizeMultiplier={cap}
      // Without its last digits it would be another amount.
      adjustsFontSizeToFit={text.numberOfLines === 1 && FIGURE.test(String(text.children))}
      lineBreakStrategyIOS="hangul-word"
      {...text}
      style={[
        styles.room,
        {
          fontFamily: qelFont[weight],
          fontSize: size,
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
