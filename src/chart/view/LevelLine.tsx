import { StyleSheet } from 'react-native';
import Svg, { Line } from 'react-native-svg';

interface LevelLineProps {
  y: number;
  width: number;
  color: string;
  /** Without one the line is solid. */
  dash?: string;
}

/** A price across the whole chart, as a small drawing that moves without painting another one. */
export function LevelLine({ y, width, color, dash }: LevelLineProps) {
  return (
    <Svg width={width} height={1} style={[styles.line, { top: y - 0.5 }]}>
      <Line x1={0} x2={width} y1={0.5} y2={0.5} stroke={color} strokeDasharray={dash} />
    </Svg>
  );
}

const styles = StyleSheet.create({ line: { position: 'absolute', left: 0 } });
