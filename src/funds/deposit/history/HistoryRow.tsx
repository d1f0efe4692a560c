import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtDateTime } from '@/lib/timeFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface HistoryRowProps {
  title: string;
  /** In milliseconds since the epoch. */
  at: number;
  /** Beside the time. */
  detail?: string;
  tags?: readonly string[];
  state: string;
  stateColor: string;
  /** The row is a button, named by its state. */
  onPress?: () => void;
  /** Below the rest. */
  children?: ReactNode;
}

/** One deposit, and at the right what has become of it. */
export function HistoryRow({ onPress, ...facts }: HistoryRowProps) {
  const content = <Facts {...facts} />;
  if (!onPress) return <View style={styles.row}>{content}</View>;
  return (
    <Touchable
      role="button"
      aria-label={facts.state}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {content}
    </Touchable>
  );
}

function Facts({
  title,
  at,
  detail,
  tags = [],
  state,
  stateColor,
  children,
}: Omit<HistoryRowProps, 'onPress'>) {
  return (
    <>
      <View style={styles.top}>
        <QText size={15} weight="semi" style={styles.title}>
          {title}
        </QText>
        <QText size={13} weight="med" color={stateColor} style={styles.state}>
          {state}
        </QText>
      </View>
      <View style={styles.line}>
        <QText size={12} color={qel.sub}>
          {[fmtDateTime(at), detail].filter(Boolean).join(' · ')}
        </QText>
        {tags.map((tag) => (
          <Tag key={tag} text={tag} />
        ))}
      </View>
      {children}
    </>
  );
}

const styles = StyleSheet.create({
  row: { gap: 4, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  top: { flexDirection: 'row', gap: 12 },
  title: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  state: { maxWidth: '50%', textAlign: 'right' },
  pressed: { opacity: 0.75 },
});
