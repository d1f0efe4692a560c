import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { DENSE_TEXT_CAP, TextSizeCap } from '@/ui/textSize';

interface TicketAndBookProps extends Pick<ViewProps, 'onLayout'> {
  ticket: ReactNode;
  book: ReactNode;
}

/** The upper part of both terminals. */
export const TicketAndBook = ({ ticket, book, onLayout }: TicketAndBookProps) => (
  <TextSizeCap value={DENSE_TEXT_CAP}>
    <View onLayout={onLayout} style={styles.row}>
      {ticket}
      <View style={styles.book}>{book}</View>
    </View>
  </TextSizeCap>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  book: { width: '38%' },
});
