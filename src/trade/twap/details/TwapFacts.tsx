/*
 * Lays out the figures of one TWAP as a column of labelled rows, worked out from the row that the
 * parent hands in. The last price and the lasting text come from hooks, and each of these sits in
 * a small component of its own. When such a hook brings a new value, React renders that one row
 * again and leaves the others alone.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPriceFor } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { FieldRow } from '@/ui/figures/FieldRow';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useHlTrades } from '@/venue/trades/useHlTrades';
import {
  fmtTotalTime,
  fmtTwapSize,
  fmtTwapUsdc,
  twapAvgPx,
  twapBaseCoin,
  twapLeftSz,
  type TwapTabRow,
} from '../twapRows';
import { useLastingText } from '../useLastingText';

interface TwapFactsProps {
  row: TwapTabRow;
  /**
   * Undefined until the market has loaded; the formatters are handed that as it is.
   */
  szDecimals?: number;
  /** Where the venue has not told a newer one; 0 when unknown. */
  listedPrice: number;
}

export function TwapFacts({ row, szDecimals, listedPrice }: TwapFactsProps) {
  const { t } = useTranslation('qel');
  const { state, description } = row;
  const { coin, sz, executedSz, executedNtl, reduceOnly, minutes, timestamp, twapId } = state;
  const base = twapBaseCoin(coin);
  const size = (coins: number) => fmtTwapSize(coins, szDecimals);
  // Null means that there is no average to tell, and is shown as a dash instead of a price.
  const average = twapAvgPx(state);
  return (
    <View style={styles.facts}>
      <FieldRow name={t('twap.detailTotalSize')} value={`${size(sz)} ${base}`} />
      <FieldRow
        name={t('twap.filledLeft')}
        value={`${size(executedSz)} / ${size(twapLeftSz(state))} ${base}`}
      />
      <FieldRow
        name={t('twap.avgFilledPrice')}
        value={average === null ? '—' : `${fmtPriceFor(average, szDecimals)} USDC`}
      />
      <FieldRow name={t('twap.totalTradeAmt')} value={`${fmtTwapUsdc(executedNtl)} USDC`} />
      <LastPriceRow coin={coin} szDecimals={szDecimals} listedPrice={listedPrice} />
      <View />
      <FieldRow name={t('twap.reduceOnly')} value={t(reduceOnly ? 'twap.yes' : 'twap.no')} />
      <LastingRow row={row} />
      <FieldRow name={t('twap.totalTime')} value={fmtTotalTime(minutes)} />
      <FieldRow name={t('twap.timeCreated')} value={fmtDateTime(timestamp)} />
      <FieldRow name={t('twap.twapId')} value={String(twapId)} />
      {description !== undefined && (
        <QText size={12} color={qel.sub}>
          {description}
        </QText>
      )}
    </View>
  );
}

function LastPriceRow({
  coin,
  szDecimals,
  listedPrice,
}: Omit<TwapFactsProps, 'row'> & { coin: string }) {
  const { t } = useTranslation('qel');
  const [trade] = useHlTrades(coin, 1);
  const midPx = useHlAssetCtx(coin)?.midPx;
  // With || a price of 0 is passed over just like a missing one, which ?? would let through.
  // Without a trade, a midPx of 0 and a listedPrice of 25 give 25.
  const price = trade?.price || midPx || listedPrice;
  // If all three sources fail, price is 0 and a dash is shown. NaN ends there too, as it is not
  // greater than 0.
  const value = price > 0 ? `${fmtPriceFor(price, szDecimals)} USDC` : '—';
  return <FieldRow name={t('twap.lastPrice')} value={value} />;
}

function LastingRow({ row }: { row: TwapTabRow }) {
  const { t } = useTranslation('qel');
  return <FieldRow name={t('twap.lasting')} value={useLastingText(row)} />;
}

const styles = StyleSheet.create({ facts: { gap: 12 } });
