import { useId } from 'react';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import type { DepthModel } from './depthModel';
import { DEPTH_PLOT_HEIGHT_PX, depthScales } from './depthScales';
import { stepPath } from './stepPath';

const SIDES = { bids: qel.up, asks: qel.down } as const;

/** What is on offer on both sides. */
export function DepthCurves({ model, width }: { model: DepthModel; width: number }) {
  // In a browser such names are shared by the whole page.
  const id = useId();
  const scales = depthScales(model, width);
  return (
    <Svg width={width} height={DEPTH_PLOT_HEIGHT_PX}>
      {(['bids', 'asks'] as const).map((side) => {
        const color = SIDES[side];
        const curve = { ...scales, endX: side === 'bids' ? 0 : width };
        const area = stepPath(model[side], { ...curve, baseY: DEPTH_PLOT_HEIGHT_PX });
        if (area === '') return null;
        const gradient = `${id}${side}`;
        return [
          <Defs key={`${side}-fill`}>
            <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={color} stopOpacity={0.16} />
              <Stop offset="1" stopColor={color} stopOpacity={0.02} />
            </LinearGradient>
          </Defs>,
          <Path key={`${side}-area`} d={area} fill={`url(#${gradient})`} />,
          <Path
            key={side}
            d={stepPath(model[side], curve)}
            fill="none"
            stroke={color}
            strokeWidth={1.5}
          />,
        ];
      })}
    </Svg>
  );
}
