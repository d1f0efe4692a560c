import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { fmtPriceFor, pairLabel, splitSymbol } from '@/lib/priceFormat';
import { changeColor } from '@/ui/changeColor';
import { DexTag } from '@/ui/DexTag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useAlertPrices } from './AlertPricesProvider';

interface AlertMarketProps {
  symbol: string;
  szDecimals?: number;
}

/** The market that a new alert will watch. */
export function AlertMarket({ symbol, szDecimals }: AlertMarketProps) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);
  return (
    <View style={styles.market}>
      <View style={styles.name}>
        <QText size={16} weight="semi" numberOfLines={1}>
          {pairLabel(symbol)}
        </QText>
        <View style={styles.line}>
          <QText size={12} color={qel.sub}>
            {t('markets.perp')}
          </QText>
          {dex && <DexTag dex={dex} />}
        </View>
      </View>
      <LivePrice szDecimals={szDecimals} />
    </View>
  );
}

function LivePrice({ szDecimals }: Pick<AlertMarketProps, 'szDecimals'>) {
  const { last, change } = useAlertPrices();
  const price = last > 0 ? fmtPriceFor(last, szDecimals) : '—';
  return (
    <View style={styles.price}>
      <QText size={16} weight="semi">
        {price}
      </QText>
      <View style={styles.line}>
        <QText size={12} color={qel.sub}>
          {`≈ $${price}`}
        </QText>
        <QText size={12} color={changeColor(change)}>
          {fmtPct(change)}
        </QText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  market: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { flexShrink: 1, gap: 3 },
  price: { alignItems: 'flex-end', gap: 3 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
