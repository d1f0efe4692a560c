import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { cancelAnimation, useSharedValue, withTiming } from 'react-native-reanimated';
import { fmtPrice, fmtQty } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { TradeRow } from '@/venue/trades/tradeRow';
import { FlashOverlay } from './FlashOverlay';

const FLASH_OPACITY = 0.25;
const FLASH_MS = 450;

interface TapeRowProps extends Pick<TradeRow, 'price' | 'size' | 'side' | 'time'> {
  isNew: boolean;
  decimals: number;
}

/** One trade. It lights up if it is new when it is first drawn, and never again. */
export const TapeRow = memo(
  function TapeRow({ price, size, side, time, isNew, decimals }: TapeRowProps) {
    const [wasNew] = useState(isNew);
    const light = useSharedValue(wasNew ? FLASH_OPACITY : 0);
    useEffect(() => {
      if (wasNew) light.set(withTiming(0, { duration: FLASH_MS }));
      return () => cancelAnimation(light);
    }, [wasNew, light]);
    const color = side === 'buy' ? qel.up : qel.down;
    return (
      <View style={tapeStyles.row}>
        {wasNew && <FlashOverlay opacity={light} color={color} />}
        <QText size={12} color={qel.sub} style={tapeStyles.cell}>
          {fmtDateTime(time * 1000).slice(11)}
        </QText>
        <QText size={12} color={color} style={tapeStyles.cell}>
          {/* Whoever sees no difference between red and green has the arrow. */}
          {fmtPrice(price, decimals)} {side === 'buy' ? '↑' : '↓'}
        </QText>
        <QText size={12} style={tapeStyles.amount}>
          {fmtQty(size)}
        </QText>
      </View>
    );
  },
  // A trade does not change, and is no longer new in the next list.
  (before, now) => before.decimals === now.decimals,
);

export const tapeStyles = StyleSheet.create({
  row: { height: 22, flexDirection: 'row', alignItems: 'center' },
  cell: { flex: 1 },
  amount: { flex: 1, textAlign: 'right' },
});
