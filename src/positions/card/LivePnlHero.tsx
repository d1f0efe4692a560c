import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { marketName } from '@/lib/marketName';
import { fmtPct, fmtSignedUsd, shownChange } from '@/lib/numberFormat';
import { DimWhenOld } from '@/markets/DimWhenOld';
import { livePnl, type PolledPnl } from '@/portfolio/livePnl';
import { roiPct } from '@/portfolio/positionFigures';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useLiveMark } from '@/venue/prices/useLiveMarks';

interface LivePnlHeroProps {
  coin: string;
  polled: PolledPnl;
  /** What the return is counted on. */
  margin: number | null;
  /** With it the figures are a button that explains them. */
  onPress?: () => void;
}

/** Profit and return, moving with the mark price. */
export function LivePnlHero({ coin, polled, margin, onPress }: LivePnlHeroProps) {
  const { t } = useTranslation('qel');
  const profit = livePnl(polled, useLiveMark(coin));
  const [pnl, roi] = [shownChange(profit), shownChange(roiPct(profit, margin) ?? 0)];
  const color = pnl < 0 || roi < 0 ? qel.down : qel.up;
  const figures = (
    <>
      <View>
        <View style={styles.label}>
          <QText size={10} color={qel.sub}>
            {t('terminal.pnlUsdc')}
          </QText>
          {onPress && <Ionicons name="chevron-forward" size={10} color={qel.sub} />}
        </View>
        <QText size={19} weight="semi" color={color} numberOfLines={1}>
          {fmtSignedUsd(pnl)}
        </QText>
      </View>
      <View style={styles.roi}>
        <QText size={10} color={qel.sub}>
          {t('terminal.roi')}
        </QText>
        <QText size={15} weight="semi" color={color} numberOfLines={1}>
          {fmtPct(roi)}
        </QText>
      </View>
    </>
  );
  if (!onPress) {
    return (
      <DimWhenOld coin={coin} style={styles.row}>
        {figures}
      </DimWhenOld>
    );
  }
  return (
    <Touchable
      role="button"
      aria-label={`${t('pnlDetail.open')} ${marketName(coin)}`}
      accessibilityHint={`${fmtSignedUsd(pnl)}, ${fmtPct(roi)}`}
      onPress={onPress}
      style={({ pressed }) => pressed && styles.pressed}
    >
      <DimWhenOld coin={coin} style={styles.row}>
        {figures}
      </DimWhenOld>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  // The names stand on one line, and so do the figures, for all their sizes.
  roi: { alignItems: 'flex-end', justifyContent: 'space-between', paddingBottom: 1 },
  pressed: { opacity: 0.7 },
});
