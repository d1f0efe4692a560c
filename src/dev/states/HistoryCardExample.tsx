/*
 * Draws one filled order as a history card, with pair, side and time from its props and fixed text
 * for the rest. The side gives both the word and the colour: 'Sell' becomes Limit / Sell in the
 * down colour.
 */
import { StyleSheet, View } from 'react-native';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { KvExample } from './KvExample';

interface HistoryCardExampleProps {
  pair: string;
  side: 'Buy' | 'Sell';
  time: string;
}

export function HistoryCardExample({ pair, side, time }: HistoryCardExampleProps) {
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <QText size={16} weight="semi">
          {pair}
        </QText>
        <Tag text="Perp" />
        <QText size={12} color={qel.sub} style={styles.time}>
          {time}
        </QText>
      </View>
      <QText size={12} color={side === 'Buy' ? qel.up : qel.down} style={styles.side}>
        {`Limit / ${side}`}
      </QText>
      <KvExample name="Amount (BTC)" value="0.01500 / 0.01500" />
      <KvExample name="Price" value="78,612.0 / 78,600.0" />
      <KvExample name="Status" value="Filled" color={qel.up} />
    </View>
  );
}

/**
 * The paddings, margins and the border count toward the card's height, and two cards have to fill
 * exactly SKEL_ROW_H.history * 2, the slot height that the showcase test compares them with.
 */
const styles = StyleSheet.create({
  card: {
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  time: { flex: 1, textAlign: 'right' },
  side: { marginTop: -1, marginBottom: 5 },
});
