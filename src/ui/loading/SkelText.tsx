import { StyleSheet, View, type DimensionValue } from 'react-native';
import { textBarHeight, textLineHeight } from '../textSize';
import { SkelBlock, type SkelShapeProps } from './SkelBlock';
import { TEXT_CHAR_W } from './skeleton';

export interface SkelTextProps extends SkelShapeProps {
  /** Default: as wide as `chars` characters. */
  width?: DimensionValue;
  chars?: number;
  size?: number;
  align?: 'left' | 'right';
}

/** A bar as high as the line of text that will stand in its place. */
export function SkelText({
  chars = 6,
  size = 14,
  width = Math.round(chars * size * TEXT_CHAR_W),
  align = 'left',
  style,
  testID,
  ...shape
}: SkelTextProps) {
  return (
    <View
      aria-hidden
      testID={testID}
      style={[
        styles.line,
        { height: textLineHeight(size) },
        align === 'right' && styles.right,
        style,
      ]}
    >
      <SkelBlock {...shape} width={width} height={textBarHeight(size)} radius={3} />
    </View>
  );
}

const styles = StyleSheet.create({
  line: { justifyContent: 'center', alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
});
