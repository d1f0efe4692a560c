/*
 * Draws one titled section of the showcase, with an optional note under the title and the example
 * itself below. Its ids end up as test ids, which StatesShowcase.test.tsx looks up, so renaming
 * one can break the queries there.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface BlockProps {
  /**
   * Must be unique on the page: a block 'kv' with a note 'heights' yields showcase-kv and
   * showcase-kv-heights.
   */
  id: string;
  title: string;
  /** Under the title, by what it tells. */
  note?: { id: string; text: string };
  children: ReactNode;
}

/** One exhibit of the showcase. */
export function Block({ id, title, note, children }: BlockProps) {
  return (
    <View testID={`showcase-${id}`}>
      <View style={styles.head}>
        <QText size={12} weight="semi" color={qel.sub}>
          {title}
        </QText>
        {note && (
          <QText size={11} color={qel.muted} testID={`showcase-${id}-${note.id}`}>
            {note.text}
          </QText>
        )}
      </View>
      {children}
    </View>
  );
}

/**
 * Only the head is inset, so the children bring their own side padding.
 */
const styles = StyleSheet.create({ head: { paddingHorizontal: 16, paddingBottom: 8 } });
