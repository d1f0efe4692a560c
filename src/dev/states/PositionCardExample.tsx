/*
 * Draws a fixed open position as a card: badges, profit, two lines of three figures, and three
 * buttons without press handlers. It takes no props and serves as the real content of the position
 * surface.
 */
import { StyleSheet, View } from 'react-native';
import { DarkButton } from '@/ui/controls/DarkButton';
import { Cell } from '@/ui/figures/Cell';
import { SideBadge } from '@/ui/figures/SideBadge';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

export function PositionCardExample() {
  // The figures agree with each other. 11,797.58 at 20x gives the margin of 589.88; at the mark
  // price it is a size of 0.15, which over the 856.0 between entry and mark makes +128.40. Whoever
  // changes one of them has to work out the others again.
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <SideBadge isLong label="Buy" />
        <QText size={15} weight="semi">
          BTC/USDC
        </QText>
        <Tag text="Perp" />
        <Tag text="Cross 20X" />
      </View>
      <View style={styles.line}>
        <View style={styles.profit}>
          <QText size={10} color={qel.muted}>
            PNL (USDC)
          </QText>
          <QText size={19} weight="semi" color={qel.up}>
            +128.40
          </QText>
        </View>
        <View style={styles.share}>
          <QText size={10} color={qel.muted}>
            ROI
          </QText>
          <QText size={15} weight="semi" color={qel.up}>
            +21.76%
          </QText>
        </View>
      </View>
      <View style={styles.line}>
        <Cell label="Size (USDC)" value="11,797.58" />
        <Cell label="Margin (USDC)" value="589.88" />
        <Cell label="Leverage" value="20x" isLast />
      </View>
      <View style={styles.line}>
        <Cell label="Entry Price (USDC)" value="77,794.5" />
        <Cell label="Mark Price (USDC)" value="78,650.5" />
        <Cell label="Liq. Price (USDC)" value="74,102.1" isLast />
      </View>
      <View style={styles.line}>
        {['Leverage', 'TP/SL', 'Close'].map((title) => (
          <DarkButton key={title} title={title} height={32} textSize={12} style={styles.action} />
        ))}
      </View>
    </View>
  );
}

/**
 * The gaps, paddings and border add up with the five lines to the card's height, which has to
 * equal SKEL_ROW_H.position. Profit and share divide their line two to one.
 */
const styles = StyleSheet.create({
  card: {
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  profit: { flex: 2, gap: 1 },
  share: { flex: 1, gap: 1, alignItems: 'flex-end' },
  action: { flex: 1, borderRadius: 6 },
});
