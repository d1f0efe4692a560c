import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

export interface KVProps {
  k: string;
  v: string;
  /** The value is not current. */
  muted?: boolean;
  note?: string;
  /** Stands at the right end. */
  right?: ReactNode;
}

/** A figure of a ticket, with its name at the left. */
export function KV({ k, v, muted = false, note, right }: KVProps) {
  return (
    <View style={styles.row}>
      <QText size={12} color={qel.sub}>
        {k}
      </QText>
      <QText
        size={12}
        color={muted ? qel.muted : qel.text}
        numberOfLines={1}
        adjustsFontSizeToFit
        style={styles.value}
      >
        {v}
        {note !== undefined && (
          <QText size={10} color={qel.muted}>
            {' '}
            · {note}
          </QText>
        )}
      </QText>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 17, flexDirection: 'row', alignItems: 'center', gap: 6 },
  value: { flex: 1, textAlign: 'right' },
});
