import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { clamp } from '@/lib/clamp';
import { keepsEdgeSwipes } from '@/platform/edgeSwipes';
import { qel } from '../tokens';
import { drawnPercent } from './percentDrag';
import { sliderSteps } from './sliderSteps';
import { usePercentTouch } from './usePercentTouch';

/** Room at both sides of a slider, for the thumb and the notches at its ends. */
export const SLIDER_EDGE_INSET = 9;

const NOTCHES = [0, 25, 50, 75, 100];
/** What a screen reader's gesture or an arrow key adds, in percent. */
const STEP = 5;

export interface QelSliderProps {
  /** In percent. What is drawn is always this, not what was reported. */
  value: number;
  /** In whole percent, on every move of a drag. */
  onChange: (percent: number) => void;
  onDragging?: (isDragging: boolean) => void;
  /** What it sets, for a screen reader. */
  label?: string;
  /** The same of what it has been set to, where that is no share. */
  valueText?: string;
}

export function QelSlider({
  value,
  onChange,
  onDragging,
  label = 'Amount percent',
  valueText,
}: QelSliderProps) {
  const percent = drawnPercent(value);
  const { gesture, onLayout } = usePercentTouch({
    inset: SLIDER_EDGE_INSET,
    onChange,
    onDragging,
  });
  const steps = sliderSteps((direction) =>
    onChange(clamp(Math.round(percent) + direction * STEP, 0, 100)),
  );

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View {...keepsEdgeSwipes} collapsable={false} style={styles.reach}>
        <View
          accessible
          role="slider"
          aria-label={label}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={Math.round(percent)}
          aria-valuetext={valueText}
          {...steps}
          onLayout={onLayout}
          style={styles.area}
        >
          <View style={styles.track} />
          <View style={[styles.track, styles.fill, { width: `${percent}%` }]} />
          {NOTCHES.map((at) => (
            <View
              key={at}
              style={[styles.notch, { left: `${at}%` }, at <= percent && styles.passed]}
            />
          ))}
          <View style={[styles.thumb, { left: `${percent}%` }]} />
        </View>
      </View>
    </GestureDetector>
  );
}

const diamond = (size: number) =>
  ({
    position: 'absolute',
    top: '50%',
    width: size,
    height: size,
    marginLeft: -size / 2,
    marginTop: -size / 2,
    transform: [{ rotate: '45deg' }],
    backgroundColor: qel.bg,
    pointerEvents: 'none',
  }) as const;

const styles = StyleSheet.create({
  // Half of an end notch lies outside: who taps it there means the end, too.
  reach: { marginHorizontal: -SLIDER_EDGE_INSET, paddingHorizontal: SLIDER_EDGE_INSET },
  area: { height: 28 },
  track: {
    position: 'absolute',
    top: 13,
    width: '100%',
    height: 2,
    borderRadius: 1,
    backgroundColor: qel.input,
    pointerEvents: 'none',
  },
  fill: { backgroundColor: qel.sub },
  notch: { ...diamond(7), borderRadius: 1, borderWidth: 1, borderColor: qel.muted },
  passed: { backgroundColor: qel.sub, borderColor: qel.sub },
  thumb: { ...diamond(13), borderRadius: 2, borderWidth: 2, borderColor: qel.text },
});
