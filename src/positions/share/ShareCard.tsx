import Ionicons from '@expo/vector-icons/Ionicons';
import type { Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type TextStyle } from 'react-native';
import { pairLabel } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { BoltAvatar } from '@/ui/BoltAvatar';
import { QText } from '@/ui/QText';
import { BrandMark } from '@/ui/sharing/BrandMark';
import { QrCode } from '@/ui/sharing/QrCode';
import { qel } from '@/ui/tokens';
import {
  cardFigures,
  sharePrice,
  shareTotal,
  type PositionShareSnapshot,
  type ShareInfo,
} from './shareSnapshot';

export interface ShareCardProps {
  ref?: Ref<View>;
  snapshot: PositionShareSnapshot;
  info: ShareInfo;
  /** One of `CARD_VARIANTS`, from 0. */
  variant: number;
  width: number;
  handle: string | null;
  link: string;
  /** Only one that others can use. */
  referralCode: string | null;
}

const PADDING = 16;
const HERO_SIZE = 32;
/** The widest characters of a figure, as a share of its size. */
const DIGIT_WIDTH = 0.66;
const UNIT_ROOM = 40;

/** The picture of a result. */
export function ShareCard({
  ref,
  snapshot,
  info,
  variant,
  width,
  handle,
  link,
  referralCode,
}: ShareCardProps) {
  const { t } = useTranslation('qel');
  const { symbol, side, leverage, entryPx, lastPx, takenAtMs, closed, spot } = snapshot;
  const { hero, secondary, tone } = cardFigures(snapshot, info);
  const color = qel[tone];
  // The largest profit has to fit: a picture can't be scrolled.
  const room = width - 2 * PADDING - (hero.unit ? UNIT_ROOM : 0);
  const heroSize = Math.min(HERO_SIZE, Math.floor(room / (hero.text.length * DIGIT_WIDTH)));

  return (
    <View ref={ref} collapsable={false} style={[styles.card, { width, height: width * 1.36 }]}>
      <Ionicons name="flash" size={Math.round(width * 0.95)} style={boltStyle(variant, width)} />
      <View style={styles.identity}>
        <BoltAvatar size={40} />
        <View style={styles.name}>
          <QText size={14} weight="semi" numberOfLines={1}>
            {handle ? `@${handle}` : '—'}
          </QText>
          <QText size={10} color={qel.sub}>
            {fmtDateTime(takenAtMs)}
          </QText>
        </View>
      </View>

      <View style={styles.result}>
        <QText size={14} weight="semi" numberOfLines={1}>
          {spot
            ? `${spot.pair} ${t('markets.segSpot')}`
            : `${pairLabel(symbol)} ${t('positionShare.perpetual')}`}
        </QText>
        <View style={styles.line}>
          <QText size={12} weight="semi" color={color}>
            {t(
              spot
                ? 'positionShare.holding'
                : side === 'short'
                  ? 'terminal.short'
                  : 'terminal.long',
            )}
          </QText>
          {(spot || leverage !== null) && (
            <>
              <View style={styles.rule} />
              <QText size={12}>
                {spot ? `${shareTotal(spot.total)} ${spot.base}` : `${leverage}x`}
              </QText>
            </>
          )}
        </View>
        <View style={styles.figure}>
          <QText size={heroSize} weight="semi" color={color}>
            {hero.text}
          </QText>
          {hero.unit && (
            <QText size={12} weight="semi" color={color}>
              {hero.unit}
            </QText>
          )}
        </View>
        {secondary && (
          <QText size={15} weight="semi" color={color}>
            {[secondary.text, secondary.unit].filter(Boolean).join(' ')}
          </QText>
        )}
        <View style={styles.prices}>
          <Price
            name={t(spot ? 'spotTrade.costPrice' : 'positionShare.entryPrice')}
            value={sharePrice(snapshot, entryPx)}
          />
          <Price
            name={t(closed ? 'positionShare.averageClosePrice' : 'positionShare.lastPrice')}
            value={sharePrice(snapshot, closed?.avgClosePx ?? lastPx)}
          />
        </View>
      </View>

      <View style={styles.foot}>
        <View style={styles.brand}>
          <BrandMark />
          <QText size={10} color={qel.sub}>
            {t(spot ? 'positionShare.spotWordmark' : 'positionShare.futuresWordmark')}
          </QText>
          {referralCode && (
            <QText size={10} color={qel.sub} numberOfLines={1}>
              {t('positionShare.referralCode', { code: referralCode })}
            </QText>
          )}
        </View>
        <QrCode value={link} size={52} margin={4} />
      </View>
    </View>
  );
}

function Price({ name, value }: { name: string; value: string }) {
  return (
    <View style={styles.price}>
      <QText size={10} color={qel.sub} numberOfLines={1}>
        {name}
      </QText>
      <QText size={12} weight="med" numberOfLines={1}>
        {value}
      </QText>
    </View>
  );
}

/** The designs differ in where the large bolt behind everything lies. */
function boltStyle(variant: number, width: number): TextStyle {
  const size = width * 0.95;
  const places: TextStyle[] = [
    { top: -size * 0.14, right: -size * 0.28, opacity: 0.06 },
    { bottom: width * 0.2, left: -size * 0.3, opacity: 0.06 },
    { top: (width * 1.36 - size) / 2, left: (width - size) / 2, opacity: 0.045 },
  ];
  return { position: 'absolute', color: qel.text, ...places[variant] };
}

const styles = StyleSheet.create({
  card: {
    padding: PADDING,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: qel.line,
    backgroundColor: qel.card,
    overflow: 'hidden',
  },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { flex: 1, gap: 2 },
  result: { flex: 1, justifyContent: 'center', gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  rule: { width: 1, height: 10, backgroundColor: qel.muted },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: 6 },
  prices: { flexDirection: 'row', gap: 12, marginTop: 6 },
  price: { flex: 1, gap: 2 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: qel.line,
  },
  brand: { flex: 1, gap: 2 },
});
