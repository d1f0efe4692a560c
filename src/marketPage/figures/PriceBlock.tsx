import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { changeColor } from '@/ui/changeColor';
import { Touchable } from '@/ui/controls/Touchable';
import { LiveValue } from '@/ui/loading/LiveValue';
import { QText } from '@/ui/QText';
import { DENSE_TEXT_CAP, TextSizeCap } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { useVenueFeedStale } from '@/venue/connection/useVenueFeedStale';

interface PriceBlockProps {
  /** Which price the large one is. */
  label: string;
  /** With it a tap on the label chooses another. */
  onLabel?: () => void;
  price: string;
  /** The same in dollars, where the pair is priced in a coin. */
  dollars?: string;
  change: number | undefined;
  mark: string;
  /** Figures in the right half. */
  children: ReactNode;
}

/** Where the price of a market stands. */
export function PriceBlock({
  label,
  onLabel,
  price,
  dollars,
  change,
  mark,
  children,
}: PriceBlockProps) {
  const { t } = useTranslation('qel');
  const name = (
    <QText size={12} color={qel.sub}>
      {label}
    </QText>
  );
  return (
    <View style={styles.block}>
      <View style={styles.price}>
        {onLabel ? (
          <Touchable
            role="button"
            aria-label={t('markets.togglePriceSource')}
            aria-valuetext={label}
            onPress={onLabel}
            hitSlop={10}
            style={styles.source}
          >
            {name}
            <Ionicons name="caret-down" size={10} color={qel.sub} aria-hidden />
          </Touchable>
        ) : (
          name
        )}
        <LiveValue
          testID="market-price"
          value={price}
          live={!useVenueFeedStale()}
          // A cheap coin's price has more digits than the half of a small phone has room for.
          size={price.length > 8 ? 21 : 26}
          weight="semi"
          numberOfLines={1}
          adjustsFontSizeToFit
        />
        <QText size={12} weight="med" color={changeColor(change)} numberOfLines={1}>
          {dollars && <QText size={12}>{dollars} </QText>}
          {fmtPct(change)}
        </QText>
        <View style={styles.mark}>
          <QText size={11} color={qel.sub}>
            {t('markets.markPrice')}
          </QText>
          <QText size={11} color={qel.sub}>
            {mark}
          </QText>
        </View>
      </View>
      <View style={styles.figures}>
        <TextSizeCap value={DENSE_TEXT_CAP}>{children}</TextSizeCap>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexDirection: 'row', gap: 8, paddingVertical: 8 },
  price: { flex: 1, minWidth: 0, gap: 1 },
  source: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
  // Large, the two may need a line each.
  mark: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 6 },
  figures: { width: '55%', justifyContent: 'center', gap: 5 },
});
