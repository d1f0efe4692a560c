import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Line, Polyline } from 'react-native-svg';
import { QText, type QTextProps } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ILLUSTRATION_HEIGHT, pointsOf, type PathPoint, type Plot } from './plot';

interface DrawingProps {
  width: number;
  height?: number;
  /** What it shows, for a screen reader. */
  label: string;
  /** What is written over it, each a `PlacedText`. */
  texts: ReactNode;
  children: ReactNode;
}

export function Drawing({
  width,
  height = ILLUSTRATION_HEIGHT,
  label,
  texts,
  children,
}: DrawingProps) {
  return (
    <View accessible role="img" aria-label={label} style={{ width, height }}>
      <Svg width={width} height={height} style={styles.vectors}>
        {children}
      </Svg>
      {texts}
    </View>
  );
}

interface PlacedTextProps extends QTextProps {
  /** Its left top corner, from that of the drawing. */
  x: number;
  y: number;
}

/** It does not grow with the system's text size: it would no longer stand beside what it names. */
export function PlacedText({ x, y, style, ...text }: PlacedTextProps) {
  return (
    <QText
      size={11}
      allowFontScaling={false}
      {...text}
      style={[styles.text, { left: x, top: y }, style]}
    />
  );
}

/** A price at the left edge, beside its line. */
export function AxisPrice({ price, plot }: { price: number; plot: Plot }) {
  return (
    <PlacedText x={0} y={plot.y(price) - 8} color={qel.sub}>
      {price}
    </PlacedText>
  );
}

const DASHES = { solid: undefined, dotted: '2 3', dashed: '5 3' } as const;

interface PricePathProps {
  path: readonly PathPoint[];
  plot: Plot;
  color: string;
  stroke?: keyof typeof DASHES;
}

export function PricePath({ path, plot, color, stroke = 'solid' }: PricePathProps) {
  return (
    <Polyline
      points={pointsOf(path, plot)}
      fill="none"
      stroke={color}
      strokeWidth={1.5}
      strokeLinejoin="round"
      strokeDasharray={DASHES[stroke]}
    />
  );
}

interface LevelProps {
  y: number;
  plot: Plot;
  color?: string;
  width?: number;
}

/** A line across the whole plot. */
export function Level({ y, plot, color = qel.muted, width = 1 }: LevelProps) {
  return <Line x1={plot.left} x2={plot.right} y1={y} y2={y} stroke={color} strokeWidth={width} />;
}

const styles = StyleSheet.create({
  vectors: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
  text: { position: 'absolute' },
});
