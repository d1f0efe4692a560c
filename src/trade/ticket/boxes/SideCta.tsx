import { useContext, useRef } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { ButtonBusyFace } from '@/ui/controls/ButtonBusyFace';
import { PageMotion } from '@/ui/controls/pageMotion';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';

export interface SideCtaProps {
  title: string;
  color: string;
  /** An order of this ticket is on its way, or orders are held back. */
  held: boolean;
  /** This side cannot be placed now. */
  blocked: boolean;
  /** It was this button that sent the order on its way. */
  tapped: boolean;
  onTap: () => void;
  /** A second line, such as an approximate amount. */
  approx?: string;
  style?: StyleProp<ViewStyle>;
}

/** Buys or sells. As high with its second line as without it. */
export function SideCta({
  title,
  color,
  held,
  blocked,
  tapped,
  onTap,
  approx,
  style,
}: SideCtaProps) {
  const { hasJustMoved } = useContext(PageMotion);
  const isMisled = useRef(false);
  const isBusy = held && tapped;
  const isDisabled = held || blocked;
  const isDimmed = blocked || (held && !isBusy);
  const face = { size: 15, weight: 'semi', color: '#FFFFFF' } as const;
  return (
    <Touchable
      role="button"
      aria-label={title}
      aria-disabled={isDisabled}
      aria-busy={isBusy}
      disabled={isDisabled}
      onPressIn={() => {
        isMisled.current = hasJustMoved();
      }}
      onPress={() => {
        if (!isMisled.current) onTap();
      }}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: color },
        isDimmed ? styles.dimmed : pressed && styles.pressed,
        style,
      ]}
    >
      {isBusy ? (
        <ButtonBusyFace title={title} busyTitle="" {...face} />
      ) : (
        <QText {...face} numberOfLines={1}>
          {title}
        </QText>
      )}
      {approx !== undefined && (
        <QText
          size={11}
          color={face.color}
          numberOfLines={1}
          style={[styles.approx, isBusy && styles.unseen]}
        >
          {approx}
        </QText>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 42,
    paddingHorizontal: 6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
  },
  dimmed: { opacity: 0.5 },
  pressed: { opacity: 0.85 },
  approx: { marginTop: -4 },
  unseen: { opacity: 0 },
});
