/*
 * Draws what belongs to the user over the candles: lines and chips for open orders and the
 * liquidation price, and small badges for fills. All positions come ready from the overlay layout,
 * so nothing here converts a price or a time into pixels.
 */
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { MARKER_SIZE_PX, type ChartOverlayLayout } from '../model/overlayLayout';
import { LevelLine } from './LevelLine';
import { CHIP_HEIGHT_PX, PlotChip } from './PlotChip';

/** The user's open orders and the price of a liquidation. */
export function OverlayLines({
  orders,
  liq,
  width,
}: Pick<ChartOverlayLayout, 'orders' | 'liq'> & { width: number }) {
  // The orders are gone through twice, first for the lines and then for the chips, so that no line
  // crosses the chip of another order. A chip is centred on its line: with y at 100 and a height
  // of 18, its top is at 91.
  return (
    <>
      {orders.map(({ oid, y, color }) => (
        <LevelLine key={oid} y={y} width={width} color={color} dash="5,3" />
      ))}
      {liq && <LevelLine y={liq.y} width={width} color={qel.down} />}
      {orders.map(({ oid, y, color, chipText, priceText }) => (
        <View key={oid} style={[styles.order, { top: y - CHIP_HEIGHT_PX / 2 }]}>
          <PlotChip text={chipText} color={color} frame={color} />
          <PlotChip text={priceText} color={color} frame={color} />
        </View>
      ))}
      {liq && (
        <View style={[styles.liq, { top: liq.y - CHIP_HEIGHT_PX / 2 }]}>
          <PlotChip text={liq.text} color={qel.text} fill={qel.down} />
        </View>
      )}
    </>
  );
}

/** The candles in which the user's orders were filled. */
export function FillBadges({ badges }: Pick<ChartOverlayLayout, 'badges'>) {
  // Unlike the chips, `x` and `top` are already the badge's upper left corner and are used as they
  // are.
  return badges.map(({ key, x, top, color, letter }) => (
    <View key={key} style={[styles.badge, { left: x, top, backgroundColor: color }]}>
      <QText size={9} weight="semi">
        {letter}
      </QText>
    </View>
  ));
}

/**
 * Order chips keep to the right and the liquidation chip to the left, so they stay apart at equal
 * heights.
 */
const styles = StyleSheet.create({
  order: { position: 'absolute', zIndex: 1, right: 4, flexDirection: 'row', gap: 6 },
  liq: { position: 'absolute', zIndex: 1, left: 8 },
  badge: {
    position: 'absolute',
    width: MARKER_SIZE_PX,
    height: MARKER_SIZE_PX,
    borderRadius: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
