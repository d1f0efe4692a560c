import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { useHlBook } from '@/venue/book/useHlBook';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { BookView } from '../book/BookView';

export function SpotBook({ market, decimals }: { market: SpotMarket; decimals: number }) {
  const active = useScreenFocusGate();
  const book = useHlBook(market.wireCoin, { priority: 'essential', active });
  return <BookView coin={market.wireCoin} book={book} decimals={decimals} />;
}
