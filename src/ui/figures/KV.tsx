import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../controls/Touchable';
import { QText } from '../QText';
import { qel } from '../tokens';

export const KV_HEIGHT = 17;

export interface KVProps {
  k: string;
  v: string;
  /** The value is not current. */
  muted?: boolean;
  note?: string;
  /** With it the name is a button that tells what it means. */
  onExplain?: () => void;
  /** Stands at the right end. */
  right?: ReactNode;
}

/** A figure of a ticket, with its name at the left. */
export function KV({ k, v, muted = false, note, onExplain, right }: KVProps) {
  return (
    <View style={styles.row}>
      {onExplain ? (
        <Touchable role="button" aria-label={k} onPress={onExplain} hitSlop={8} style={styles.name}>
          <QText size={12} color={qel.sub} numberOfLines={1} style={styles.explained}>
            {k}
          </QText>
        </Touchable>
      ) : (
        <QText size={12} color={qel.sub} numberOfLines={1} style={styles.name}>
          {k}
        </QText>
      )}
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
  row: { height: KV_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Of a long name less is missed than of the figure.
  name: { flexShrink: 1 },
  explained: {
    textDecorationLine: 'underline',
    textDecorationStyle: 'dotted',
    textDecorationColor: qel.muted,
  },
  value: { flexGrow: 1, flexShrink: 0, maxWidth: '100%', textAlign: 'right' },
});
