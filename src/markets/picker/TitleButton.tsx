import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface TitleButtonProps {
  title: string;
  size: number;
  tags: ReactNode;
  onPress: () => void;
  /** The sheet that it opens. */
  children: ReactNode;
}

/** The name of what a screen shows, which opens the list of all others. */
export function TitleButton({ title, size, tags, onPress, children }: TitleButtonProps) {
  return (
    <View role="heading" style={styles.title}>
      <Touchable
        role="button"
        aria-label={title}
        aria-haspopup="dialog"
        onPress={onPress}
        hitSlop={10}
        style={styles.pair}
      >
        <QText size={size} weight="semi" numberOfLines={1} style={styles.name}>
          {title}
        </QText>
        {tags}
        <Ionicons name="caret-down" size={12} color={qel.sub} aria-hidden />
      </Touchable>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flexShrink: 1, alignItems: 'flex-start' },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  name: { flexShrink: 1 },
});
