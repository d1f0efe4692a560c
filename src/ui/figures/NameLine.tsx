import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { QText } from '../QText';
import { textLineHeight } from '../textSize';

interface NameLineProps {
  name: ReactNode;
  size?: number;
  /** Beside the name, the most important first: what finds no room is left out. */
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A name and its tags on one line. The name itself is cut last. */
export const NameLine = ({ name, size = 15, children, style }: NameLineProps) => (
  <View style={[styles.line, { height: textLineHeight(size) }, style]}>
    <QText size={size} weight="semi" numberOfLines={1} style={styles.name}>
      {name}
    </QText>
    {children}
  </View>
);

const styles = StyleSheet.create({
  // What finds no room wraps out of sight.
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'flex-start',
    columnGap: 4,
    rowGap: 8,
    overflow: 'hidden',
  },
  name: { flexShrink: 1 },
});
