import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';
import { ButtonBusyFace } from './ButtonBusyFace';
import { Touchable } from './Touchable';

export interface PanelButtonProps {
  title: string;
  /** What it acts on, for whoever doesn't see the row around it. */
  about?: string;
  onPress?: () => void;
  busy?: boolean;
  /** Announced in place of the title while busy. */
  busyLabel?: string;
  disabled?: boolean;
  /** Default: as `disabled`. Alone, a press is still answered, by a reason why not. */
  dimmed?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The small button of lists and their rows. */
export function PanelButton({
  title,
  about,
  onPress,
  busy = false,
  busyLabel = title,
  disabled = false,
  dimmed = disabled,
  style,
}: PanelButtonProps) {
  const isOff = disabled || busy;
  const label = busy ? busyLabel : title;
  return (
    <Touchable
      role="button"
      aria-label={about ? `${label} ${about}` : label}
      aria-busy={busy}
      aria-disabled={isOff || dimmed}
      disabled={isOff}
      onPress={onPress}
      hitSlop={{ top: 8, bottom: 8 }}
      style={({ pressed }) => [
        styles.button,
        style,
        dimmed && !busy ? styles.dimmed : pressed && styles.pressed,
      ]}
    >
      {busy ? (
        <ButtonBusyFace title={title} busyTitle="" size={12} weight="med" color={qel.text} />
      ) : (
        <QText size={12} weight="med" numberOfLines={1} adjustsFontSizeToFit>
          {title}
        </QText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 6,
    backgroundColor: qel.input,
  },
  dimmed: { opacity: 0.4 },
  pressed: { opacity: 0.7 },
});
