import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { colors } from '../tokens';
import { qrPath } from './qrPath';

interface QrCodeProps {
  value: string;
  /** In points, without the white around it. */
  size: number;
  /** Readers need white around the code: four squares' width of it is safe. */
  margin: number;
  label?: string;
}

/** Black on white, as every reader finds it. A build without a site has no link to draw. */
export function DrawnQrCode({ value, size, margin, label }: QrCodeProps) {
  if (!value) return null;
  const squares = qrPath(value);
  return (
    <View role="img" aria-label={label} style={[styles.paper, { padding: margin }]}>
      <Svg width={size} height={size} viewBox={`0 0 ${squares.size} ${squares.size}`}>
        <Path d={squares.path} fill="#000000" />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ paper: { backgroundColor: colors.bg.iconPlate } });
