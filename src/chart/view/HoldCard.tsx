import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { Candle } from '@/venue/candles/candle';
import { toneColor } from '../model/subPane';
import { holdCardPlace, holdCardRows, type HoldCardRoom } from './holdCardRows';

interface HoldCardProps extends HoldCardRoom {
  candle: Candle;
  decimals: number;
  intraday: boolean;
}

/** The figures of the candle under the finger. */
export function HoldCard({ candle, decimals, intraday, ...room }: HoldCardProps) {
  const { t } = useTranslation('qel');
  return (
    <View style={[styles.card, holdCardPlace(room)]}>
      {holdCardRows(candle, decimals, intraday).map((row) => (
        <View key={row.name} style={styles.row}>
          <QText size={11} color={qel.sub} style={styles.text}>
            {t(`chart.${row.name}`)}
          </QText>
          <QText
            size={11}
            color={'isUp' in row ? toneColor(row.isUp) : qel.text}
            style={styles.text}
          >
            {row.value}
          </QText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    zIndex: 3,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 12,
    padding: 8,
    borderRadius: 6,
    backgroundColor: qel.input,
  },
  // A column, as many as there is room for.
  row: {
    flexGrow: 1,
    flexBasis: 98,
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 4,
  },
  text: { lineHeight: 14 },
});
