/*
 * Draws the top of a TWAP's page from its row: the pair with a button to its chart, the status,
 * the tags and the time of creation. It holds no state, so a new status shows as soon as the
 * parent hands in a new row.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { pairLabel } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { dexOf } from '@/lib/venueCoin';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { Tag } from '@/ui/figures/Tag';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { twapStatusKey, type TwapStatus, type TwapTabRow } from '../twapRows';

/**
 * Partial on purpose: a status that is not listed here falls back to the muted colour where it is
 * drawn.
 */
const STATUS_COLOR: Partial<Record<TwapStatus, string>> = { activated: qel.up, error: qel.down };

/** Which TWAP it is, and how it stands. */
export function TwapHead({ row: { state, status } }: { row: TwapTabRow }) {
  const { t } = useTranslation('qel');
  const { coin, timestamp } = state;
  // The tag is left out when this is falsy. The chart's route gets the coin itself and not the
  // label.
  const dex = dexOf(coin);
  return (
    <View style={styles.head}>
      <View style={styles.line}>
        <QText size={18} weight="semi" numberOfLines={1} style={styles.pair}>
          {pairLabel(coin)}
        </QText>
        <Touchable
          role="button"
          aria-label={t('terminal.chart')}
          onPress={() => pushGuarded({ pathname: '/qelmarket/[symbol]', params: { symbol: coin } })}
          hitSlop={12}
        >
          <Ionicons name="stats-chart-outline" size={17} color={qel.sub} />
        </Touchable>
        <View style={styles.space} />
        <QText size={13} weight="med" color={STATUS_COLOR[status] ?? qel.sub}>
          {t(twapStatusKey(status))}
        </QText>
      </View>
      <View style={styles.line}>
        <Tag text={t('terminal.perp')} />
        {dex && <DexTag dex={dex} />}
        <Tag text={t('twap.chipTwap')} />
      </View>
      <QText size={12} color={qel.sub}>
        {t('twap.createdOn', { time: fmtDateTime(timestamp) })}
      </QText>
    </View>
  );
}

/**
 * A long pair shrinks and is cut to one line, so the button and the status keep their room; space
 * takes up what is left and pushes the status to the right edge.
 */
const styles = StyleSheet.create({
  head: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  pair: { flexShrink: 1 },
  space: { flex: 1 },
});
