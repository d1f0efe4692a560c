import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtFunding } from '@/lib/numberFormat';
import type { MarketKind } from '@/lib/priceFormat';
import { hlCoin } from '@/lib/venueCoin';
import { DimWhenOld } from '@/markets/DimWhenOld';
import { QText } from '@/ui/QText';
import { TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { useHlAggBook } from '@/venue/book/useHlAggBook';
import { useHlBook } from '@/venue/book/useHlBook';
import type { BookLevels } from '@/venue/l2/bookLevels';
import { useScreenFocusGate } from '@/venue/screen/useScreenFocusGate';
import { BookBalance } from './BookBalance';
import { BOOK_ROWS, bookRows, type BookRow } from './bookRows';
import { bookSteps, offeredStep, significantFigures, type BookStep } from './bookSteps';
import { FundingCountdown } from './FundingCountdown';
import { EmptyLevelRow, LevelRow } from './LevelRow';
import { PrecisionPicker } from './PrecisionPicker';
import { useBookPrice } from './useBookPrice';

export interface QelOrderBookProps {
  /** Of a spot pair: its name at the venue. */
  symbol: string;
  /** Stands in until the live one has arrived. */
  fundingRate?: number;
  szDecimals?: number;
  /** Told of a tapped price, as it reads in the book. */
  onPickPrice?: (price: string) => void;
  /** Told of the full book, at first and with each change. */
  onBook?: (book: BookLevels | null) => void;
  assetClass?: MarketKind;
}

/** The book beside an order form. Its height never changes, whatever the market does. */
export function QelOrderBook({
  symbol,
  fundingRate,
  szDecimals,
  onPickPrice,
  onBook,
  assetClass = 'perp',
}: QelOrderBookProps) {
  const { t } = useTranslation('qel');
  const [chosen, setChosen] = useState<BookStep>(0);
  const { last, isFalling, markPx, funding } = useBookPrice(symbol);
  const full = useHlBook(symbol, { priority: 'essential', active: useScreenFocusGate() });

  // The book may be there before the first trade: its prices know their decimals themselves.
  const steps = bookSteps(last || (full?.bids[0]?.price ?? 0), szDecimals, assetClass);
  const current = offeredStep(steps, chosen);
  const { step, decimals } = current;
  const coarse = useHlAggBook(step > 0 ? symbol : '', significantFigures(step));
  useEffect(() => onBook?.(full), [onBook, full]);

  const { asks, bids, bidShare } = bookRows(step > 0 ? coarse : full);
  const levels = (side: 'ask' | 'bid', rows: readonly BookRow[]) =>
    Array.from({ length: BOOK_ROWS }, (_, index) => {
      const row = rows[index];
      if (!row) return <EmptyLevelRow key={index} />;
      const look = { side, decimals: Math.max(decimals, 0), onPick: onPickPrice };
      return <LevelRow key={`${symbol} ${index}`} {...row} {...look} />;
    });
  // Written as the levels around it.
  const priceText = (price: number) => price.toFixed(offeredStep(steps, 0).decimals);
  const lastText = last > 0 ? priceText(last) : '—';

  return (
    // Its texts fill their columns.
    <TextSizeCap value={1}>
      <View>
        {assetClass === 'perp' && (
          <View style={styles.funding}>
            <QText size={10} color={qel.sub} numberOfLines={1}>
              {t('orderForm.fundingCountdown')}
            </QText>
            <View style={styles.fundingLine}>
              <QText size={11} numberOfLines={1}>
                {fmtFunding(funding ?? fundingRate)} /
              </QText>
              <FundingCountdown />
            </View>
          </View>
        )}
        <View style={styles.heads}>
          <QText size={10} color={qel.sub}>
            {t('orderForm.priceCol')}
          </QText>
          <QText size={10} color={qel.sub} style={styles.right}>
            {t('orderForm.amountCol')}
          </QText>
        </View>
        <DimWhenOld coin={hlCoin(symbol)} testID="book-levels">
          {levels('ask', asks).reverse()}
          <View style={styles.prices}>
            <QText
              size={17}
              weight="semi"
              color={isFalling ? qel.down : qel.up}
              numberOfLines={1}
              {...named(t('markets.lastPrice'), lastText)}
            >
              {lastText}
            </QText>
            <QText
              size={11}
              color={qel.sub}
              numberOfLines={1}
              {...(markPx !== undefined && named(t('markets.markPrice'), priceText(markPx)))}
            >
              {markPx === undefined ? ' ' : priceText(markPx)}
            </QText>
          </View>
          {levels('bid', bids)}
          <BookBalance bidShare={bidShare} />
        </DimWhenOld>
        <PrecisionPicker steps={steps} current={current} hasPrice={last > 0} onSelect={setChosen} />
      </View>
    </TextSizeCap>
  );
}

/** For whoever doesn't see that it stands between the two sides. */
const named = (name: string, price: string) =>
  ({ role: 'figure', 'aria-label': `${name} ${price}` }) as const;

const styles = StyleSheet.create({
  funding: { height: 32, marginBottom: 4 },
  fundingLine: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
  heads: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 2 },
  right: { textAlign: 'right' },
  prices: { height: 50, justifyContent: 'center' },
});
