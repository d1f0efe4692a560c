import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface GridCellProps {
  label: string;
  value: string;
  color?: string;
  /** Stands at the right edge. */
  isLast?: boolean;
  /** Tells what the label means. */
  onTip?: () => void;
}

export function GridCell({ label, value, color, isLast = false, onTip }: GridCellProps) {
  const name = (
    <QText size={10} color={qel.sub} numberOfLines={2} style={isLast && styles.right}>
      {label}
    </QText>
  );
  return (
    <View style={[styles.cell, isLast && styles.last]}>
      {onTip ? (
        <Touchable
          role="button"
          aria-label={label}
          onPress={onTip}
          hitSlop={8}
          style={[styles.label, styles.explained]}
        >
          {name}
        </Touchable>
      ) : (
        <View style={styles.label}>{name}</View>
      )}
      <QText size={13} weight="med" color={color} numberOfLines={1} adjustsFontSizeToFit>
        {value}
      </QText>
    </View>
  );
}

const styles = StyleSheet.create({
  // Beside a name of two lines, the values stand in line.
  cell: { flex: 1, justifyContent: 'flex-end', alignItems: 'flex-start', gap: 3 },
  last: { alignItems: 'flex-end' },
  right: { textAlign: 'right' },
  // With and without an explanation the values of a line stand level.
  label: { borderBottomWidth: 1, borderStyle: 'dotted', borderColor: 'transparent' },
  explained: { borderColor: qel.muted },
});
