import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';
import { Touchable } from './Touchable';

export interface QCheckProps {
  checked: boolean;
  label: string;
  onPress: () => void;
  /** Makes the label a button of its own, which explains the option. */
  onLabelPress?: () => void;
}

export function QCheck({ checked, label, onPress, onLabelPress }: QCheckProps) {
  const checkbox = { role: 'checkbox', 'aria-checked': checked, onPress } as const;
  if (!onLabelPress) {
    return (
      <Touchable {...checkbox} aria-label={label} hitSlop={10} style={styles.row}>
        <Box checked={checked} />
        <QText {...labelText}>{label}</QText>
      </Touchable>
    );
  }
  return (
    <View style={[styles.row, styles.apart]}>
      <Touchable {...checkbox} aria-label={label} hitSlop={BOX_SLOP} style={styles.boxAndGap}>
        <Box checked={checked} />
      </Touchable>
      <Touchable
        role="button"
        aria-label={label}
        onPress={onLabelPress}
        hitSlop={LABEL_SLOP}
        style={styles.label}
      >
        <QText {...labelText} style={[labelText.style, styles.explained]}>
          {label}
        </QText>
      </Touchable>
    </View>
  );
}

/** Up to the label, which takes the rest: a tap beside the box means the box. */
const BOX_SLOP = { top: 8, bottom: 8, left: 8, right: 0 };
const LABEL_SLOP = { top: 7, bottom: 7, left: 0, right: 6 };

function Box({ checked }: { checked: boolean }) {
  return (
    <View style={[styles.box, checked && styles.checked]}>
      {checked && <Ionicons name="checkmark" size={11} color={qel.onAccent} />}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // With the space between rows, 30 points from one box to the next.
  apart: { minHeight: 22, gap: 0 },
  boxAndGap: { paddingRight: 6 },
  box: {
    width: 14,
    height: 14,
    borderRadius: 2,
    borderWidth: 1,
    borderColor: qel.muted,
    alignItems: 'center',
    justifyContent: 'center',
  },
  checked: { backgroundColor: qel.accent, borderColor: qel.accent },
  label: { flexShrink: 1 },
  text: { lineHeight: 16, flexShrink: 1 },
  explained: {
    textDecorationLine: 'underline',
    textDecorationStyle: 'dotted',
    textDecorationColor: qel.muted,
  },
});

const labelText = { size: 12, color: qel.sub, style: styles.text };
