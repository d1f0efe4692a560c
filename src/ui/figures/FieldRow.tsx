import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';

interface FieldRowProps {
  name: string;
  value: string;
  color?: string;
  /** The value takes the lines that it needs: nothing of it is cut. */
  wraps?: boolean;
  /** With it the value is a button that leads to where it is changed. */
  onEdit?: () => void;
}

export function FieldRow({ name, value, color, wraps = false, onEdit }: FieldRowProps) {
  const text = (
    <QText
      size={12}
      color={color}
      numberOfLines={wraps ? undefined : 1}
      style={[styles.value, wraps && styles.wraps]}
    >
      {value}
    </QText>
  );
  return (
    <View style={styles.row}>
      <QText size={12} color={qel.sub} style={styles.name}>
        {name}
      </QText>
      {onEdit ? (
        <Touchable role="button" onPress={onEdit} hitSlop={10} style={styles.edit}>
          {text}
          <Ionicons name="pencil" size={12} color={qel.sub} />
        </Touchable>
      ) : (
        text
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  // A long name takes another line before the value is cut.
  name: { flexShrink: 1 },
  value: { flexShrink: 0, maxWidth: '100%', textAlign: 'right' },
  wraps: { flexShrink: 1 },
  edit: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
});
