import { ActivityIndicator, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '../Text';
import {
  colors,
  fonts,
  fontSize,
  hairlineWidth,
  lineHeight,
  radii,
  spacing,
  tint,
  tintOpacity,
} from '../tokens';
import { Touchable, type TouchableProps } from './Touchable';

export interface ButtonProps extends Omit<TouchableProps, 'style' | 'children' | 'disabled'> {
  title: string;
  variant?: keyof typeof looks;
  size?: 'default' | 'compact';
  /** Takes no presses, shows a spinner in place of the title. */
  loading?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle> | ((state: { pressed: boolean }) => StyleProp<ViewStyle>);
}

/** The button of the base screens. The main tab family has `AccentButton` and `DarkButton`. */
export function Button({
  title,
  variant = 'primary',
  size = 'default',
  loading = false,
  disabled = false,
  style,
  ...touchable
}: ButtonProps) {
  const { color, ...fill } = looks[variant];
  const isOff = disabled || loading;
  return (
    <Touchable
      role="button"
      aria-label={title}
      aria-busy={loading}
      aria-disabled={isOff}
      {...touchable}
      disabled={isOff}
      style={(state) => [
        styles.button,
        size === 'compact' && styles.compact,
        fill,
        isOff ? styles.off : state.pressed && styles.pressed,
        typeof style === 'function' ? style(state) : style,
      ]}
    >
      {loading ? (
        <ActivityIndicator color={color} />
      ) : (
        <Text color={color} style={size === 'compact' ? styles.small : styles.title}>
          {title}
        </Text>
      )}
    </Touchable>
  );
}

const outlined = {
  backgroundColor: 'transparent',
  borderWidth: hairlineWidth,
  borderColor: colors.border.hairline,
  color: colors.text.primary,
};

const looks = {
  primary: { backgroundColor: colors.accent.paper, color: colors.accent.paperInk },
  long: { backgroundColor: tint(colors.side.long, tintOpacity.chip), color: colors.side.long },
  short: { backgroundColor: tint(colors.side.short, tintOpacity.chip), color: colors.side.short },
  destructive: { backgroundColor: colors.pnl.loss, color: colors.text.primary },
  ghost: outlined,
  secondary: outlined,
};

const titleOf = (size: number) => ({
  fontFamily: fonts.body.semibold,
  fontSize: size,
  lineHeight: lineHeight(size, 'body'),
  textAlign: 'center' as const,
});

const styles = StyleSheet.create({
  button: {
    height: 52,
    paddingHorizontal: spacing.lg,
    borderRadius: radii.button,
    alignItems: 'center',
    justifyContent: 'center',
  },
  compact: { height: 36, paddingHorizontal: spacing.md },
  off: { opacity: 0.4 },
  pressed: { opacity: 0.85 },
  title: titleOf(fontSize.body),
  small: titleOf(fontSize.secondary),
});
