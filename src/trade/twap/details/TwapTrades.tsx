/*
 * Lists the fills of one TWAP, picked by its id from the slices of all the user's TWAPs. The total
 * above them is read from the TWAP's state and not summed from the list. An empty list means
 * either that nothing was traded or that the feed has not answered yet, and the load phase keeps
 * these two apart.
 */
import type { ReactElement } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { fmtPriceFor } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { Cell } from '@/ui/figures/Cell';
import { FieldRow } from '@/ui/figures/FieldRow';
import { asRead, hasContent } from '@/ui/loading/loadPhase';
import { PanelEmpty } from '@/ui/loading/PanelEmpty';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fillKey, type UserFill } from '@/venue/history/fills';
import type { TwapState } from '@/venue/history/twap';
import { useTwapSliceFills } from '../feeds/useTwapFeeds';
import { fmtTwapSize, fmtTwapUsdc, twapBaseCoin } from '../twapRows';
import { FillsSkeleton } from './DetailSkeleton';

interface TwapTradesProps {
  /** Stands above them, and scrolls with them. */
  top: ReactElement;
  /**
   * Undefined while no live wallet is connected.
   */
  user: string | undefined;
  state: TwapState;
  szDecimals?: number;
  style: StyleProp<ViewStyle>;
}

/** What each slice has bought or sold. */
export function TwapTrades({ top, user, state, szDecimals, style }: TwapTradesProps) {
  const { t } = useTranslation('qel');
  const { twapId, coin, executedSz, executedNtl } = state;
  const base = twapBaseCoin(coin);
  const { rows, isAnswered } = useTwapSliceFills(user);
  // The filter keeps the order of the feed. The feed holds at most 2000 slices across the user's
  // TWAPs, so the fills listed here may add up to less than the total in the header.
  const fills = rows.filter((slice) => slice.twapId === twapId).map(({ fill }) => fill);
  // Fills at hand are shown even before the feed has answered, but an empty list is believed only
  // after it has. Three fills without an answer are listed; none without an answer shows the
  // skeleton; none with an answer shows the note that there are no records.
  const isKnown = isAnswered || fills.length > 0;
  // Undefined stands for not known yet, while an empty array counts as content. Passing fills as
  // they are would show the empty note during the wait.
  const { phase } = useLoadPhase(asRead({ data: isKnown ? fills : undefined, loading: !isKnown }), {
    selfRereads: true,
  });
  return (
    <FlatList
      data={fills}
      keyExtractor={fillKey}
      renderItem={({ item }) => <FillRow fill={item} base={base} szDecimals={szDecimals} />}
      ListHeaderComponent={
        <>
          {top}
          <FieldRow
            name={t('twap.totalTradeAmt')}
            value={`${fmtTwapSize(executedSz, szDecimals)} ${base} / ${fmtTwapUsdc(executedNtl)} USDC`}
          />
        </>
      }
      ListEmptyComponent={
        hasContent(phase) ? (
          <PanelEmpty icon="document-text-outline">
            <QText size={12} color={qel.sub}>
              {t('twap.noRecords')}
            </QText>
          </PanelEmpty>
        ) : (
          <StateSlot phase={phase} minHeight={243}>
            <FillsSkeleton />
          </StateSlot>
        )
      }
      showsVerticalScrollIndicator={false}
      contentContainerStyle={style}
    />
  );
}

interface FillRowProps {
  fill: UserFill;
  base: string;
  szDecimals?: number;
}

function FillRow({ fill: { time, side, px, sz, fee, feeToken }, base, szDecimals }: FillRowProps) {
  const { t } = useTranslation('qel');
  // Any side other than 'B' is shown as a sell.
  const isBuy = side === 'B';
  // Puts a true minus sign in place of the hyphen, so a fee of -0.01 reads −0.01. Just the first
  // hyphen is replaced, which is enough for a leading sign.
  const feeText = groupedDecimal(fee, 6, 0).replace('-', '−');
  return (
    <View style={styles.fill}>
      <View style={styles.line}>
        <QText size={12} color={qel.sub}>
          {fmtDateTime(time)}
        </QText>
        <QText size={12} weight="med" color={isBuy ? qel.up : qel.down}>
          {t(isBuy ? 'twap.buy' : 'twap.sell')}
        </QText>
      </View>
      <View style={styles.line}>
        <Cell label={t('twap.tradePrice')} value={fmtPriceFor(px, szDecimals)} />
        <Cell label={t('twap.tradeSize', { coin: base })} value={fmtTwapSize(sz, szDecimals)} />
        <Cell label={t('twap.tradeFee')} value={`${feeText} ${feeToken || 'USDC'}`} isLast />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { gap: 6, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
});
