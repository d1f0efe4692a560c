import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtPrice, fmtUsdcAmt } from '@/lib/priceFormat';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface BookHalfProps {
  side: 'bid' | 'ask';
  price: number;
  size: number;
  /** How much of the half its bar covers, from the middle outward. */
  depthPct: number;
  decimals: number;
}

/** One level of one side. Most stay as they are when the book changes: those are not drawn again. */
export const BookHalf = memo(function BookHalf({
  side,
  price,
  size,
  depthPct,
  decimals,
}: BookHalfProps) {
  const look = looks[side];
  return (
    <View style={[styles.half, look.half]}>
      <View style={[styles.depth, look.depth, { width: `${depthPct}%` }]} />
      <QText size={12} color={look.color} numberOfLines={1}>
        {fmtPrice(price, decimals)}
      </QText>
      <QText size={12} numberOfLines={1}>
        {fmtUsdcAmt(price * size)}
      </QText>
    </View>
  );
});

/** Keeps the place of a level that the other side alone has. */
export const EmptyBookHalf = () => <View style={styles.half} />;

const styles = StyleSheet.create({
  half: { flex: 1, height: 22, alignItems: 'center', justifyContent: 'space-between' },
  // The price of both sides stands at the middle of the row.
  bid: { flexDirection: 'row-reverse', paddingRight: 4 },
  ask: { flexDirection: 'row', paddingLeft: 4 },
  depth: { position: 'absolute', top: 0, bottom: 0 },
  bidDepth: { right: 0, backgroundColor: qel.upBg },
  askDepth: { left: 0, backgroundColor: qel.downBg },
});

const looks = {
  bid: { color: qel.up, half: styles.bid, depth: styles.bidDepth },
  ask: { color: qel.down, half: styles.ask, depth: styles.askDepth },
};
