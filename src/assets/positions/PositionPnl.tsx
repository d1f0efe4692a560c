import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { marketName } from '@/lib/marketName';
import { fmtPct, shownChange } from '@/lib/numberFormat';
import { fmtProfitUsdc, HIDDEN_FIGURE } from '@/portfolio/figureText';
import { positionPnl } from '@/portfolio/livePnl';
import { positionRoi, type Figure } from '@/portfolio/positionFigures';
import { changeColor } from '@/ui/changeColor';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { useLiveMark } from '@/venue/prices/useLiveMarks';

interface PositionPnlProps {
  coin: string;
  venue: VenuePositionMeta | undefined;
  margin: Figure | null;
  hidden: boolean;
  /** Explains the profit. */
  onPress?: () => void;
}

/** Profit and return of a position. Moves with its mark price. */
export function PositionPnl({ coin, venue, margin, hidden, onPress }: PositionPnlProps) {
  const { t } = useTranslation('qel');
  const mark = useLiveMark(coin);
  const pnl = venue ? positionPnl(venue, mark) : null;
  const roi = pnl === null ? null : positionRoi(pnl, margin, venue);
  const shown = (text: string) => (hidden ? HIDDEN_FIGURE : text);
  const color = (figure: number | null | undefined) =>
    changeColor(hidden ? null : figure && shownChange(figure), qel.text);
  return (
    <View style={styles.row}>
      <Touchable
        role={onPress && 'button'}
        aria-label={onPress && `${t('pnlDetail.open')} ${marketName(coin)}`}
        accessibilityHint={onPress && shown(fmtProfitUsdc(pnl))}
        disabled={!onPress}
        onPress={onPress}
        hitSlop={8}
      >
        <View style={styles.label}>
          <QText size={10} color={qel.sub}>
            {t('assets.pnlUsdc')}
          </QText>
          {onPress && <Ionicons name="chevron-forward" size={10} color={qel.sub} />}
        </View>
        <QText size={20} weight="semi" color={color(pnl)} numberOfLines={1}>
          {shown(fmtProfitUsdc(pnl))}
        </QText>
      </Touchable>
      <View style={styles.roi}>
        <QText size={10} color={qel.sub}>
          {t('assets.roi')}
        </QText>
        <QText size={15} weight="semi" color={color(roi?.value)} numberOfLines={1}>
          {shown(fmtPct(roi ? shownChange(roi.value) : undefined))}
        </QText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  label: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  roi: { alignItems: 'flex-end' },
});
