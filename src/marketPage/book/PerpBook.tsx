import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { hlCoin } from '@/lib/venueCoin';
import { useShownMarket } from '@/markets/useShownMarket';
import { bookSteps, offeredStep, significantFigures, type BookStep } from '@/trade/book/bookSteps';
import { PrecisionSheet } from '@/trade/book/PrecisionSheet';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useHlAggBook } from '@/venue/book/useHlAggBook';
import { useHlBook } from '@/venue/book/useHlBook';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { usePerpFigures } from '../figures/usePerpFigures';
import { BookView } from './BookView';

interface PerpBookProps {
  symbol: string;
  chosen: BookStep;
  onChoose: (step: BookStep) => void;
}

/** The book of a perpetual market, in the steps that its user chooses. */
export function PerpBook({ symbol, chosen, onChoose }: PerpBookProps) {
  const [isChoosing, setIsChoosing] = useState(false);
  const { szDecimals } = useShownMarket(symbol);
  const { last } = usePerpFigures(symbol);
  const steps = bookSteps(last, szDecimals);
  const { step, decimals, label } = offeredStep(steps, chosen);
  // Only the one that is shown is read.
  const full = useHlBook(step === 0 ? symbol : '', {
    priority: 'essential',
    active: useScreenFocusGate(),
  });
  const coarse = useHlAggBook(step > 0 ? symbol : '', significantFigures(step));
  return (
    <BookView
      coin={hlCoin(symbol)}
      book={step > 0 ? coarse : full}
      decimals={Math.max(decimals, 0)}
    >
      <Touchable
        role="button"
        aria-label="Order book precision"
        disabled={!(last > 0)}
        onPress={() => setIsChoosing(true)}
        hitSlop={8}
        style={({ pressed }) => [styles.precision, pressed && styles.pressed]}
      >
        <QText size={12}>{last > 0 ? label : '—'}</QText>
        <Ionicons name={isChoosing ? 'caret-up' : 'caret-down'} size={10} color={qel.sub} />
      </Touchable>
      <PrecisionSheet
        open={isChoosing}
        steps={steps}
        current={step}
        onSelect={onChoose}
        onClose={() => setIsChoosing(false)}
      />
    </BookView>
  );
}

const styles = StyleSheet.create({
  precision: {
    position: 'absolute',
    right: 0,
    height: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    borderRadius: 6,
    backgroundColor: qel.input,
  },
  pressed: { opacity: 0.7 },
});
