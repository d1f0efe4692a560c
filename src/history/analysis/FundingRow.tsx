import type { ServerPositionRow } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fixedDecimal } from '@/lib/groupedDecimal';
import { pairLabel } from '@/lib/priceFormat';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { HIDDEN_MONEY } from '@/portfolio/figureText';
import { DexTag } from '@/ui/DexTag';
import { FieldRow } from '@/ui/figures/FieldRow';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { UNKNOWN } from './analysisText';
import { estFundingFee } from './sums/fundingSummary';

interface FundingRowProps {
  position: ServerPositionRow;
  /** Of the market list, until the venue tells the present one. */
  listedRate: number | undefined;
  hidden: boolean;
}

/** What an open position is about to pay or to receive. */
export function FundingRow({ position, listedRate, hidden }: FundingRowProps) {
  const { t } = useTranslation('qel');
  const { symbol, side, size, markPrice } = position;
  const dex = dexOf(symbol);
  const live = useHlAssetCtx(hlCoin(symbol));
  const rate = live?.funding ?? listedRate;
  const mark = live && live.markPx > 0 ? live.markPx : Number(markPrice) || 0;
  const fee =
    rate === undefined
      ? null
      : estFundingFee(side === 'long' ? 'long' : 'short', rate, Math.abs(Number(size)) * mark);
  return (
    <View role="group" aria-label={pairLabel(symbol)} style={styles.row}>
      <View style={styles.market}>
        <QText size={13} weight="semi">
          {pairLabel(symbol)}
        </QText>
        {dex && <DexTag dex={dex} />}
      </View>
      <FieldRow
        name={t('pnl.realtimeFundingRate')}
        value={rate === undefined ? UNKNOWN : `${fixedDecimal(rate * 100, 5)}%`}
      />
      <FieldRow name={t('pnl.estFundingFee')} {...feeFigure(fee, hidden)} />
    </View>
  );
}

function feeFigure(fee: number | null, hidden: boolean) {
  if (fee === null) return { value: UNKNOWN, color: qel.sub };
  const text = `${fee < 0 ? '-' : '+'}${fixedDecimal(Math.abs(fee), 4)} USDC`;
  return { value: hidden ? HIDDEN_MONEY : text, color: fee < 0 ? qel.down : qel.up };
}

const styles = StyleSheet.create({
  market: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  row: { gap: 8, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
});
