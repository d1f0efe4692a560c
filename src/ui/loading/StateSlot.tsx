import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { FadeIn } from './FadeIn';
import { LoadingBox } from './LoadingBox';
import { hasContent, type LoadPhase } from './loadPhase';
import { SlotEmptyView, type SlotEmpty } from './SlotEmptyView';
import { TapToReload } from './TapToReload';
import { useOneReload } from './useOneReload';

export interface StateSlotProps {
  /** "strip" marks a place without height under a header. */
  variant?: 'strip';
  phase: LoadPhase;
  onRetry?: () => void;
  retrying?: boolean;
  /** What to say in the phase "empty". */
  empty?: SlotEmpty;
  minHeight?: number;
  /** Side space of the compact empty line and of the reload control. */
  gutter?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** The skeleton to show while waiting. */
  children?: ReactNode;
}

/** Stands where a load's content will stand, and gives its place up when that has come. */
export function StateSlot({ variant, ...slot }: StateSlotProps) {
  return variant === 'strip' ? (
    <View testID={slot.testID} style={[styles.strip, slot.style]} />
  ) : (
    <BlockSlot {...slot} />
  );
}

function BlockSlot({
  phase,
  onRetry,
  retrying = false,
  empty,
  minHeight,
  gutter = 16,
  style,
  testID,
  children,
}: Omit<StateSlotProps, 'variant'>) {
  const offer = useOneReload(phase === 'failed', onRetry, retrying);
  if (hasContent(phase)) return null;

  const box = { testID, style: [{ minHeight }, style] };
  if (offer.show) {
    return (
      <View {...box}>
        <TapToReload
          onPress={offer.reload}
          minHeight={minHeight}
          gutter={gutter}
          style={minHeight === undefined && styles.spaced}
          testID="state-failed"
        />
      </View>
    );
  }
  if (phase === 'placeholder' || phase === 'failed') {
    return <LoadingBox {...box}>{children}</LoadingBox>;
  }
  return (
    <View {...box}>
      {phase === 'empty' && empty && (
        <FadeIn testID="state-empty">
          <SlotEmptyView {...empty} minHeight={minHeight} gutter={gutter} />
        </FadeIn>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { height: 0, pointerEvents: 'none' },
  spaced: { marginVertical: 12 },
});
