import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

interface TagProps {
  text: string;
  color?: string;
  background?: string;
}

export function Tag({ text, color = qel.hint, background = qel.input }: TagProps) {
  return (
    <View style={[styles.tag, { backgroundColor: background }]}>
      <QText size={10} weight="med" color={color} numberOfLines={1}>
        {text}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  tag: { height: 16, justifyContent: 'center', paddingHorizontal: 5, borderRadius: 3 },
});
