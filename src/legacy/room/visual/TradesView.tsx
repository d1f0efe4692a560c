import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { fmtPriceUsdFor } from '@/lib/priceFormat';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import type { TradeRow } from '@/venue/trades/tradeRow';
import { useHlTrades } from '@/venue/trades/useHlTrades';
import { useTradeTape } from '@/venue/trades/useTradeTape';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { sizeText } from './sizeText';
import { VisualRow } from './VisualRow';

const TRADES = 18;

/** The newest trades of a market, whoever made them. */
export function TradesView({ symbol }: { symbol: string }) {
  const szDecimals = useSzDecimals(symbol);
  const tape = useTradeTape(useHlTrades(symbol, TRADES));
  return (
    <View>
      {tape.map(({ key, trade }) => (
        <Trade key={key} trade={trade} szDecimals={szDecimals} />
      ))}
      {Array.from({ length: TRADES - tape.length }, (_, place) => (
        <VisualRow key={`empty-${place}`} />
      ))}
    </View>
  );
}

interface TradeProps {
  trade: TradeRow;
  szDecimals?: number;
}

const Trade = memo(function Trade({ trade: { price, size, side, time }, szDecimals }: TradeProps) {
  return (
    <VisualRow>
      <Text
        variant="monoCaption"
        color={colors.side[side === 'buy' ? 'long' : 'short']}
        style={styles.column}
      >
        {fmtPriceUsdFor(price, szDecimals)}
      </Text>
      <Text variant="monoCaption" color={colors.text.secondary} style={styles.right}>
        {sizeText(size)}
      </Text>
      <Text variant="monoCaption" style={styles.right}>
        {new Date(time * 1000).toISOString().slice(11, 19)}
      </Text>
    </VisualRow>
  );
});

const styles = StyleSheet.create({
  column: { flex: 1 },
  right: { flex: 1, textAlign: 'right' },
});
