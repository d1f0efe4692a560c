import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { QText } from '../QText';
import { textLineHeight } from '../textSize';
import { FadeAfterWait } from './FadeAfterWait';
import { LoadingBox } from './LoadingBox';
import type { LoadPhase } from './loadPhase';
import type { SkelTone } from './skeleton';
import { SkelText } from './SkelText';

export interface FigureSlotProps {
  phase: LoadPhase;
  /** Text size of the figure. */
  size: number;
  /** Width of the skeleton, in characters. */
  chars?: number;
  tone?: SkelTone;
  /** Shown when the load has failed. Default: "—". */
  none?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/** One figure and its load. Keeps its height in every phase. */
export function FigureSlot({
  phase,
  size,
  chars = 8,
  tone,
  none,
  style,
  testID,
  children,
}: FigureSlotProps) {
  return (
    <View testID={testID} style={[styles.box, { minHeight: textLineHeight(size) }, style]}>
      {phase === 'placeholder' && (
        <LoadingBox>
          <SkelText size={size} chars={chars} tone={tone} />
        </LoadingBox>
      )}
      {phase === 'failed' &&
        (none ?? (
          <QText size={size} weight="semi">
            —
          </QText>
        ))}
      <FadeAfterWait phase={phase}>{children}</FadeAfterWait>
    </View>
  );
}

const styles = StyleSheet.create({ box: { justifyContent: 'center' } });
