import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { FadeIn } from './FadeIn';
import { isSettled, type LoadPhase } from './loadPhase';
import { useFadeOnArrival } from './useFadeOnArrival';

export interface FadeAfterWaitProps {
  phase: LoadPhase;
  /** Shows the content before it has arrived, too. */
  always?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

export function FadeAfterWait({ phase, always = false, children, ...view }: FadeAfterWaitProps) {
  const fades = useFadeOnArrival(phase);
  if (!isSettled(phase) && !always) return null;
  // One wrapper either way: content that is shown all along must not lose its state on arrival.
  return (
    <FadeIn {...view} off={!fades}>
      {children}
    </FadeIn>
  );
}
