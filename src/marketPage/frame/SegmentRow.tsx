import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

export const SEGMENT_ROW_HEIGHT_PX = 44;

interface SegmentRowProps {
  labels: readonly string[];
  active: number;
  onSelect: (index: number) => void;
}

/** Chooses what stands below the chart. */
export function SegmentRow({ labels, active, onSelect }: SegmentRowProps) {
  return (
    <View style={styles.row}>
      {labels.map((label, index) => (
        <Seg key={label} label={label} active={index === active} onPress={() => onSelect(index)} />
      ))}
    </View>
  );
}

interface SegProps {
  label: string;
  active: boolean;
  onPress: () => void;
}

function Seg({ label, active, onPress }: SegProps) {
  return (
    <Touchable
      role="button"
      aria-label={label}
      aria-selected={active}
      onPress={onPress}
      hitSlop={{ top: 6, bottom: 6 }}
      style={[styles.segment, active && styles.active]}
    >
      <QText
        size={13}
        weight={active ? 'semi' : 'reg'}
        color={active ? qel.text : qel.sub}
        numberOfLines={1}
        adjustsFontSizeToFit
      >
        {label}
      </QText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  // Opaque: the page passes under it.
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: SEGMENT_ROW_HEIGHT_PX,
    paddingHorizontal: 16,
    backgroundColor: qel.bg,
  },
  segment: { flexShrink: 1, paddingHorizontal: 12, paddingVertical: 5, borderRadius: 6 },
  active: { backgroundColor: qel.input },
});
