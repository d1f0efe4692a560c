import {
  Text as PlatformText,
  StyleSheet,
  type TextProps as PlatformTextProps,
} from 'react-native';
import { colors, displayTracking, fonts, fontSize, lineHeight } from './tokens';

export type TextVariant = keyof typeof variants;

export interface TextProps extends PlatformTextProps {
  variant?: TextVariant;
  color?: string;
}

/** The text of the base screens and the toast. The main tab family uses `QText`. */
export function Text({ variant = 'body', color, style, ...text }: TextProps) {
  return <PlatformText {...text} style={[variants[variant], color ? { color } : null, style]} />;
}

const { primary, secondary, muted } = colors.text;

const display = (fontFamily: string, size: number) => ({
  ...numeral(fontFamily, size, primary),
  letterSpacing: displayTracking(size),
});
const body = (fontFamily: string, size: number, color: string) => ({
  fontFamily,
  fontSize: size,
  lineHeight: lineHeight(size, 'body'),
  color,
});
const numeral = (fontFamily: string, size: number, color: string) => ({
  fontFamily,
  fontSize: size,
  lineHeight: lineHeight(size, 'numeral'),
  color,
});

const variants = StyleSheet.create({
  equity: display(fonts.display.bold, fontSize.equity),
  title: display(fonts.display.semibold, fontSize.title),
  heading: body(fonts.body.semibold, fontSize.section, primary),
  body: body(fonts.body.regular, fontSize.body, primary),
  label: body(fonts.body.medium, fontSize.secondary, secondary),
  caption: body(fonts.body.regular, fontSize.caption, muted),
  mono: numeral(fonts.mono.regular, fontSize.body, primary),
  monoStrong: numeral(fonts.mono.semibold, fontSize.body, primary),
  monoLabel: numeral(fonts.mono.regular, fontSize.secondary, secondary),
  monoCaption: numeral(fonts.mono.regular, fontSize.caption, muted),
});
