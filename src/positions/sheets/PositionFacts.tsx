import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPriceFor } from '@/lib/priceFormat';
import { DimWhenOld } from '@/markets/DimWhenOld';
import { FieldRow } from '@/ui/figures/FieldRow';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useLiveMark } from '@/venue/prices/useLiveMarks';
import type { SheetPosition } from './PositionSheetFrame';

/** At the head of a sheet: which position it is, and where its market stands. */
export function PositionFacts({ position }: { position: SheetPosition }) {
  const { t } = useTranslation('qel');
  const { side, leverage, entry, coin, mark } = position.figures;
  const isLong = side === 'long';
  const price = (value: number) => (value > 0 ? fmtPriceFor(value, position.szDecimals) : '--');
  return (
    <View style={styles.facts}>
      <View style={styles.symbol}>
        <QText size={12} color={qel.sub} style={styles.name}>
          {t('tpsl.symbol')}
        </QText>
        <QText size={12} weight="semi" numberOfLines={1} style={styles.value}>
          {position.row.symbol}
        </QText>
        <Tag text={t('tpsl.perp')} />
        <Tag
          text={`${t(isLong ? 'tpsl.long' : 'tpsl.short')} ${leverage}x`}
          color={isLong ? qel.up : qel.down}
          background={isLong ? qel.upBg : qel.downBg}
        />
      </View>
      <FieldRow name={t('tpsl.entryPriceUsdc')} value={price(entry)} />
      <MarkRow coin={coin} mark={mark} price={price} />
    </View>
  );
}

interface MarkRowProps {
  coin: string;
  mark: number;
  price: (value: number) => string;
}

function MarkRow({ coin, mark, price }: MarkRowProps) {
  const { t } = useTranslation('qel');
  return (
    <DimWhenOld coin={coin}>
      <FieldRow name={t('tpsl.markPriceUsdc')} value={price(useLiveMark(coin) ?? mark)} />
    </DimWhenOld>
  );
}

const styles = StyleSheet.create({
  facts: { gap: 8 },
  symbol: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flex: 1 },
  value: { flexShrink: 1 },
});
