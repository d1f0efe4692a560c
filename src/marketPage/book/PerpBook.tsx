import { StyleSheet } from 'react-native';
import { hlCoin } from '@/lib/venueCoin';
import { useShownMarket } from '@/markets/useShownMarket';
import { bookSteps, offeredStep, significantFigures, type BookStep } from '@/trade/book/bookSteps';
import { PrecisionPicker } from '@/trade/book/PrecisionPicker';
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
  const { szDecimals } = useShownMarket(symbol);
  const { last } = usePerpFigures(symbol);
  const steps = bookSteps(last, szDecimals);
  const current = offeredStep(steps, chosen);
  const { step, decimals } = current;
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
      <PrecisionPicker
        steps={steps}
        current={current}
        hasPrice={last > 0}
        onSelect={onChoose}
        style={styles.precision}
      />
    </BookView>
  );
}

const styles = StyleSheet.create({ precision: { position: 'absolute', right: 0, height: 24 } });
