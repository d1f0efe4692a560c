import { StyleSheet, type Insets, type StyleProp, type ViewStyle } from 'react-native';
import { QText } from '../QText';
import type { qelFont } from '../tokens';
import { ButtonBusyFace } from './ButtonBusyFace';
import { Touchable } from './Touchable';

export interface KitButtonProps {
  title: string;
  onPress?: () => void;
  height?: number;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  textSize?: number;
  /** Takes no presses, shows the spinner. */
  busy?: boolean;
  /** Beside the spinner; the empty text leaves the spinner alone. Default: the title. */
  busyTitle?: string;
  hitSlop?: number | Insets;
}

export interface KitButtonLook {
  fill: string;
  color: string;
  weight: keyof typeof qelFont;
}

/** What the accent and the dark button share: everything but their look. */
export function KitButton({
  title,
  onPress,
  height = 40,
  disabled = false,
  style,
  textSize = 14,
  busy = false,
  busyTitle,
  hitSlop,
  fill,
  color,
  weight,
}: KitButtonProps & KitButtonLook) {
  const face = { size: textSize, weight, color };
  return (
    <Touchable
      role="button"
      aria-label={busy ? busyTitle || title : title}
      aria-busy={busy}
      aria-disabled={disabled || busy}
      disabled={disabled || busy}
      // Without the press event, which an action with optional arguments would take for one.
      onPress={() => onPress?.()}
      hitSlop={hitSlop}
      style={({ pressed }) => [
        styles.button,
        { height, backgroundColor: fill },
        disabled ? styles.disabled : pressed && !busy && styles.pressed,
        style,
      ]}
    >
      {busy ? (
        <ButtonBusyFace title={title} busyTitle={busyTitle} {...face} />
      ) : (
        <QText {...face} style={styles.title}>
          {title}
        </QText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'stretch',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    paddingHorizontal: 8,
  },
  title: { textAlign: 'center' },
  disabled: { opacity: 0.4 },
  pressed: { opacity: 0.85 },
});
