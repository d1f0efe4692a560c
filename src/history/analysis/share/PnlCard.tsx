import type { Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Svg, { Polyline } from 'react-native-svg';
import { QText } from '@/ui/QText';
import { BrandMark } from '@/ui/sharing/BrandMark';
import { QrCode } from '@/ui/sharing/QrCode';
import { qel } from '@/ui/tokens';
import { cardFigures, sparkline, SPARKLINE_H, SPARKLINE_W, type CardResult } from './cardFigures';

interface PnlCardProps {
  ref: Ref<View>;
  result: CardResult;
  hasMoney: boolean;
  hasWinRate: boolean;
  /** Only of somebody whose code others can use. */
  referral: { code: string | null; link: string } | null;
}

/** The picture of what a range has brought. */
export function PnlCard({ ref, result, hasMoney, hasWinRate, referral }: PnlCardProps) {
  const { t } = useTranslation('qel');
  const { period, percent, money, winRate } = cardFigures(result);
  const line = sparkline(result.points);
  return (
    <View ref={ref} collapsable={false} testID="pnl-card" style={styles.card}>
      <QText size={15} weight="semi">
        {t('pnl.myPnl')}
      </QText>
      <View style={styles.result}>
        <QText size={12} color={qel.sub}>
          {t('pnl.cumulativePnlPct')}
        </QText>
        <QText size={11} color={qel.sub}>
          {t('pnl.period', { period })}
        </QText>
        <QText size={32} weight="semi" color={percent.color}>
          {percent.value}
        </QText>
      </View>
      <View style={styles.line}>
        {line && (
          <Svg width={SPARKLINE_W} height={SPARKLINE_H}>
            <Polyline points={line} stroke={qel.accent} strokeWidth={2} fill="none" />
          </Svg>
        )}
      </View>
      {(hasMoney || hasWinRate) && (
        <View style={styles.figures}>
          {hasMoney && <CardFigure name={t('pnl.cumulativePnlUsd')} {...money} />}
          {hasWinRate && <CardFigure name={t('pnl.winRate')} {...winRate} />}
        </View>
      )}
      <View style={styles.foot}>
        <View style={styles.brand}>
          <BrandMark />
          {referral?.code && (
            <QText size={11} color={qel.sub} numberOfLines={1}>
              {referral.code}
            </QText>
          )}
        </View>
        {referral && <QrCode value={referral.link} size={64} margin={4} />}
      </View>
    </View>
  );
}

const CardFigure = ({ name, value, color }: { name: string; value: string; color: string }) => (
  <View style={styles.figure}>
    <QText size={10} color={qel.sub} numberOfLines={1}>
      {name}
    </QText>
    <QText size={14} weight="semi" color={color} numberOfLines={1}>
      {value}
    </QText>
  </View>
);

const styles = StyleSheet.create({
  card: {
    width: 300,
    padding: 19,
    gap: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: qel.line,
    backgroundColor: qel.bg,
    overflow: 'hidden',
  },
  result: { gap: 2 },
  line: { height: 90, justifyContent: 'center' },
  figures: { flexDirection: 'row', gap: 12 },
  figure: { flex: 1, gap: 2 },
  foot: {
    minHeight: 84,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: qel.line,
  },
  brand: { flex: 1, gap: 2 },
});
