import { Pressable, StyleSheet, View, type Insets, type PressableProps } from 'react-native';
import { hintElement } from '@/platform/hintElement';

export interface TouchableProps extends Omit<PressableProps, 'hitSlop'> {
  /** How far the touch area reaches beyond the drawn element, in points. */
  hitSlop?: number | Insets;
}

/**
 * The one way to widen a touch area. A browser ignores `hitSlop`, so an unseen child that stands
 * out on all sides takes those touches there.
 */
export function Touchable({ hitSlop, children, ...props }: TouchableProps) {
  // In a browser only a slider has a value.
  const hint = [props['aria-valuetext'], props.accessibilityHint].filter(Boolean).join(', ');
  const rest = hint ? { ...props, ref: hinting(hint) } : props;
  if (hitSlop === undefined) return <Pressable {...rest}>{children}</Pressable>;
  const margin = <View style={[styles.margin, standingOut(hitSlop)]} />;
  return (
    <Pressable {...rest} hitSlop={hitSlop}>
      {typeof children === 'function' ? (
        (state) => (
          <>
            {margin}
            {children(state)}
          </>
        )
      ) : (
        <>
          {margin}
          {children}
        </>
      )}
    </Pressable>
  );
}

const hinting = (hint: string) => (view: View | null) => {
  hintElement(view, hint);
  return () => hintElement(view, undefined);
};

function standingOut(slop: number | Insets): Insets {
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop;
  return { top: -top, right: -right, bottom: -bottom, left: -left };
}

const styles = StyleSheet.create({ margin: { position: 'absolute' } });
