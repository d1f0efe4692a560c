import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { colors, spacing } from '@/ui/tokens';
import type { ChartRisk } from '../../chart/chartData';
import { ChartView } from '../../chart/ChartView';
import { SegmentedControl } from '../../kit/SegmentedControl';
import { BookView } from './BookView';
import { TradesView } from './TradesView';

interface MarketVisualProps {
  symbol: string;
  risk?: ChartRisk;
  initialSlot?: Slot;
}

type Slot = 'chart' | 'book' | 'trades';

const SLOTS = [
  { value: 'chart', label: 'Chart' },
  { value: 'book', label: 'Book' },
  { value: 'trades', label: 'Trades' },
] as const;

/** Candles, book or trades of a market. Only what is shown is read. */
export function MarketVisual({ symbol, risk, initialSlot = 'chart' }: MarketVisualProps) {
  const [slot, setSlot] = useState(initialSlot);
  return (
    <View style={styles.visual}>
      <SegmentedControl
        options={SLOTS}
        value={slot}
        onChange={setSlot}
        activeColor={colors.text.primary}
      />
      {slot === 'chart' && <ChartView symbol={symbol} risk={risk} />}
      {slot === 'book' && <BookView symbol={symbol} />}
      {slot === 'trades' && <TradesView symbol={symbol} />}
    </View>
  );
}

const styles = StyleSheet.create({ visual: { gap: spacing.md } });
