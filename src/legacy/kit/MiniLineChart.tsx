import { useState } from 'react';
import { View, type GestureResponderEvent } from 'react-native';
import Svg, { Circle, Line, Path } from 'react-native-svg';
import { holdBrowserBack } from '@/platform/browserTouch';
import { colors } from '@/ui/tokens';
import { lineChart } from './lineChart';

interface MiniLineChartProps {
  points: readonly { y: number }[];
  color?: string;
  height?: number;
  /** The point under the finger; undefined once it has left. */
  onScrub?: (index: number | undefined) => void;
}

export function MiniLineChart({
  points,
  color = colors.pnl.profit,
  height = 120,
  onScrub,
}: MiniLineChartProps) {
  const [width, setWidth] = useState(0);
  const [scrubbed, setScrubbed] = useState<number>();
  const values = points.map(({ y }) => y);
  const chart = lineChart(values, width, height);
  const marked = scrubbed === undefined ? undefined : values[scrubbed];

  function scrub(index: number | undefined) {
    setScrubbed(index);
    onScrub?.(index);
  }
  const follow = ({ nativeEvent }: GestureResponderEvent) => {
    const [finger] = nativeEvent.touches;
    if (chart && finger) scrub(chart.indexAt(finger.locationX));
  };
  const leave = () => scrub(undefined);

  return (
    <View
      ref={keepSideways}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onStartShouldSetResponder={always}
      onMoveShouldSetResponder={always}
      onResponderGrant={follow}
      onResponderMove={follow}
      onResponderRelease={leave}
      onResponderTerminate={leave}
      style={{ height }}
    >
      {chart && (
        <Svg width={width} height={height} style={{ pointerEvents: 'none' }}>
          <Path
            d={chart.path}
            stroke={color}
            strokeWidth={2}
            strokeLinejoin="round"
            strokeLinecap="round"
            fill="none"
          />
          {scrubbed !== undefined && marked !== undefined && (
            <>
              <Line
                x1={chart.x(scrubbed)}
                x2={chart.x(scrubbed)}
                y1={0}
                y2={height}
                stroke={colors.text.muted}
                strokeWidth={1}
              />
              <Circle
                cx={chart.x(scrubbed)}
                cy={chart.y(marked)}
                r={4}
                fill={color}
                stroke={colors.bg.base}
                strokeWidth={2}
              />
            </>
          )}
        </Svg>
      )}
    </View>
  );
}

const always = () => true;

/** The page may scroll by this finger up and down alone. */
const keepSideways = (view: View | null) =>
  view ? holdBrowserBack(view, () => false, 'pan-y') : undefined;
