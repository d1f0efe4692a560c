import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { LoadingBox } from '@/ui/loading/LoadingBox';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useTradeTape } from '@/venue/trades/useTradeTape';
import { useMarketTrades } from './MarketTrades';
import { TapeRow, tapeStyles } from './TapeRow';

interface TradeRowsProps {
  /** Of the asset. */
  base: string;
  /** Of a price. */
  decimals: number;
}

/** The newest trades of a market. */
export function TradeRows({ base, decimals }: TradeRowsProps) {
  const { t } = useTranslation('qel');
  const tape = useTradeTape(useMarketTrades());
  return (
    <>
      <View style={styles.heads}>
        <QText size={11} color={qel.sub} style={tapeStyles.cell}>
          {t('markets.time')}
        </QText>
        <QText size={11} color={qel.sub} style={tapeStyles.cell}>
          {t('markets.priceUsdc')}
        </QText>
        <QText size={11} color={qel.sub} numberOfLines={1} style={tapeStyles.amount}>
          {t('markets.amountBase', { base })}
        </QText>
      </View>
      {tape.length === 0 && (
        <LoadingBox testID="trades-wait">
          <Skel.List count={8} variant="kv" />
        </LoadingBox>
      )}
      {tape.map(({ key, trade: { price, size, side, time }, isNew }) => (
        <TapeRow key={key} {...{ price, size, side, time, isNew, decimals }} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  heads: { height: 28, flexDirection: 'row', alignItems: 'center' },
});
