import { useContext } from 'react';
import { Text, type TextProps } from 'react-native';
import { markRoom, textLineHeight, TextSizeCap } from './textSize';
import { qel, qelFont } from './tokens';

export interface QTextProps extends TextProps {
  size?: number;
  weight?: keyof typeof qelFont;
  color?: string;
}

/** The text of the main tab family. Inside another one it colours a run of that text. */
export function QText({ size = 14, weight = 'reg', color = qel.text, style, ...text }: QTextProps) {
  const cap = useContext(TextSizeCap);
  return (
    <Text
      maxFontSizeMultiplier={cap}
      lineBreakStrategyIOS="hangul-word"
      {...text}
      style={[
        markRoom,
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
