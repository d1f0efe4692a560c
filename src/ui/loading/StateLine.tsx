import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { textLineHeight } from '../textSize';
import { FadeAfterWait } from './FadeAfterWait';
import { LoadingBox } from './LoadingBox';
import type { LoadPhase } from './loadPhase';
import type { SkelTone } from './skeleton';
import { SkelText } from './SkelText';
import { TapToReload } from './TapToReload';
import { useOneReload } from './useOneReload';

export interface StateLineProps {
  phase: LoadPhase;
  /** Text size of the line. */
  size?: number;
  onRetry?: () => void;
  retrying?: boolean;
  skelWidth?: number;
  tone?: SkelTone;
  /** Draws nothing unless the load has failed. */
  whenStuckOnly?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** One line of text and its load. */
export function StateLine({
  phase,
  size = 12,
  onRetry,
  retrying = false,
  skelWidth = 96,
  tone,
  whenStuckOnly = false,
  style,
  testID,
  children,
}: StateLineProps) {
  const offer = useOneReload(phase === 'failed', onRetry, retrying);
  if (whenStuckOnly && phase !== 'failed') return null;
  const isWaiting = phase === 'placeholder' || phase === 'failed';
  return (
    <View testID={testID} style={[styles.line, { minHeight: textLineHeight(size) }, style]}>
      {offer.show ? (
        <TapToReload size={size} onPress={offer.reload} testID="state-line-failed" />
      ) : (
        isWaiting && (
          <LoadingBox>
            <SkelText width={skelWidth} size={size} tone={tone} />
          </LoadingBox>
        )
      )}
      <FadeAfterWait phase={phase} style={styles.content}>
        {children}
      </FadeAfterWait>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center' },
  content: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1 },
});
