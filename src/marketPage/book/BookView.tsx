import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { DimWhenOld } from '@/markets/DimWhenOld';
import { BookBalance } from '@/trade/book/BookBalance';
import { bookRows } from '@/trade/book/bookRows';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { BookLevels } from '@/venue/l2/bookLevels';
import { BookHalf, EmptyBookHalf } from './BookHalf';

/** Levels shown on each side. */
const MARKET_BOOK_LEVELS = 15;

interface BookViewProps {
  coin: string;
  book: BookLevels | null;
  /** Of a price. */
  decimals: number;
  /** Stands at the right end of the heads. */
  children?: ReactNode;
}

/** Who wants to buy and who to sell, side by side from the best price down. */
export function BookView({ coin, book, decimals, children }: BookViewProps) {
  const { t } = useTranslation('qel');
  const { bids, asks, bidShare } = bookRows(book, MARKET_BOOK_LEVELS);
  const rows = Math.max(bids.length, asks.length);
  return (
    <DimWhenOld coin={coin} testID="market-book">
      {rows > 0 ? (
        <BookBalance bidShare={bidShare} />
      ) : (
        <QText size={10} color={qel.sub} style={styles.noBalance}>
          —
        </QText>
      )}
      <View style={styles.heads}>
        <QText size={11} color={qel.sub} style={styles.head}>
          {t('markets.bid')}
        </QText>
        <QText size={11} color={qel.sub} style={styles.head}>
          {t('markets.ask')}
        </QText>
        {children}
      </View>
      {rows === 0 && (
        <LoadingBox testID="book-wait">
          <Skel.List count={8} variant="kv" />
        </LoadingBox>
      )}
      {Array.from({ length: rows }, (_, index) => {
        const [bid, ask] = [bids[index], asks[index]];
        return (
          <View key={index} style={styles.row}>
            {bid ? <BookHalf side="bid" {...bid} decimals={decimals} /> : <EmptyBookHalf />}
            {ask ? <BookHalf side="ask" {...ask} decimals={decimals} /> : <EmptyBookHalf />}
          </View>
        );
      })}
    </DimWhenOld>
  );
}

const styles = StyleSheet.create({
  noBalance: { height: 24, textAlign: 'center' },
  heads: { height: 28, flexDirection: 'row', alignItems: 'center' },
  head: { flex: 1 },
  row: { flexDirection: 'row' },
});
