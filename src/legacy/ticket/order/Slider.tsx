import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { clamp } from '@/lib/clamp';
import { keepsEdgeSwipes } from '@/platform/edgeSwipes';
import { drawnPercent } from '@/ui/controls/percentDrag';
import { sliderSteps } from '@/ui/controls/sliderSteps';
import { usePercentTouch } from '@/ui/controls/usePercentTouch';
import { colors, hairlineWidth } from '@/ui/tokens';

interface SliderProps {
  value: number;
  min: number;
  max: number;
  step?: number;
  color: string;
  onChange: (value: number) => void;
  onDragging?: (isDragging: boolean) => void;
  accessibilityLabel: string;
}

const HEIGHT = 44;
const THUMB = 28;
const FILL = 3;

export function Slider({
  value,
  min,
  max,
  step = 1,
  color,
  onChange,
  onDragging,
  accessibilityLabel,
}: SliderProps) {
  const range = max - min;
  const percent = range > 0 ? drawnPercent(((value - min) / range) * 100) : 0;
  const change = (next: number) => onChange(clamp(Math.round(next / step) * step, min, max));
  const { gesture, onLayout } = usePercentTouch({
    inset: THUMB / 2,
    onChange: (touched) => change(min + (touched / 100) * range),
    onDragging,
  });
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View
        {...keepsEdgeSwipes}
        collapsable={false}
        accessible
        role="slider"
        aria-label={accessibilityLabel}
        aria-valuemin={Math.round(min)}
        aria-valuemax={Math.round(max)}
        aria-valuenow={Math.round(value)}
        {...sliderSteps((direction) => change(value + direction * step))}
        style={styles.area}
      >
        <View style={[styles.line, styles.track]} />
        {/* As long as the way of the thumb's middle. */}
        <View onLayout={onLayout} style={styles.way}>
          <View
            style={[styles.line, styles.fill, { backgroundColor: color, width: `${percent}%` }]}
          />
          <View style={[styles.thumb, { backgroundColor: color, left: `${percent}%` }]} />
        </View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  area: { height: HEIGHT, paddingHorizontal: THUMB / 2 },
  way: { height: HEIGHT, pointerEvents: 'none' },
  line: { position: 'absolute', pointerEvents: 'none' },
  track: {
    left: 0,
    right: 0,
    top: (HEIGHT - hairlineWidth) / 2,
    height: hairlineWidth,
    backgroundColor: colors.border.hairline,
  },
  fill: {
    left: -THUMB / 2,
    top: (HEIGHT - FILL) / 2,
    height: FILL,
    borderRadius: FILL / 2,
    paddingRight: THUMB / 2,
    boxSizing: 'content-box',
  },
  thumb: {
    position: 'absolute',
    top: (HEIGHT - THUMB) / 2,
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderRadius: THUMB / 2,
    borderWidth: hairlineWidth,
    borderColor: colors.border.hairline,
  },
});
