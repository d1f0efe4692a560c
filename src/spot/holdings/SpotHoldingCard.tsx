import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPct, fmtSignedUsd, fmtUsd, shownChange } from '@/lib/numberFormat';
import { fmtPriceFor } from '@/lib/priceFormat';
import { USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { changeColor } from '@/ui/changeColor';
import { Touchable } from '@/ui/controls/Touchable';
import { Cell } from '@/ui/figures/Cell';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { fmtTokenAmount } from './fmtTokenAmount';
import { spotHoldingPnlPct, type SpotHolding } from './spotHoldings';

const HEAD_H = textLineHeight(15) + 1 + textLineHeight(11);

interface SpotHoldingCardProps {
  holding: SpotHolding;
  /** Of its pair in USDC. */
  market?: SpotMarket;
  /** The user does not want figures to be seen. */
  hidden?: boolean;
  onShare?: (holding: SpotHolding) => void;
  onOpen?: (pairIndex: number) => void;
  /** Among others than coins. */
  inAssetsList?: boolean;
}

const HIDDEN = '****';

/** A coin that the user holds: what it is worth, and what it has cost. */
export const SpotHoldingCard = memo(function SpotHoldingCard({
  holding,
  market,
  hidden = false,
  onShare,
  onOpen,
  inAssetsList = false,
}: SpotHoldingCardProps) {
  const { t } = useTranslation('qel');
  const { coin, token, total, hold, available, costPrice, unrealized, usdcValue } = holding;
  const name = market?.displayName ?? coin;
  const l1Name = market?.l1Name ?? coin;
  const subtitle = market?.fullName ?? (l1Name === name ? null : l1Name);
  const shown = (text: string) => (hidden ? HIDDEN : text);
  const amount = (value: number) => shown(fmtTokenAmount(value));
  const figures = {
    balances: { label: t('spotTrade.balances'), value: amount(total) },
    unavailable: { label: t('spotTrade.unavailable'), value: amount(hold) },
    available: { label: t('assets.available'), value: amount(available) },
    value: { label: t('spotTrade.usdValue'), value: shown(fmtUsd(usdcValue ?? NaN)) },
  };

  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Touchable
          role={onOpen && 'button'}
          aria-label={onOpen && t('spotTrade.openCoin', { coin: name })}
          disabled={!onOpen}
          onPress={() => market && onOpen?.(market.index)}
          style={styles.coin}
        >
          <AssetLogo
            symbol={
              token === USDC_TOKEN_INDEX ? 'USDC' : (market?.logo ?? { name, isNamesake: true })
            }
            size={28}
          />
          <View style={styles.names}>
            <View style={styles.name}>
              <QText size={15} weight="semi" numberOfLines={1} style={styles.shrink}>
                {name}
              </QText>
              {inAssetsList && <Tag text={t('transfer.spot')} />}
            </View>
            {subtitle && (
              <QText size={11} color={qel.sub} numberOfLines={1}>
                {subtitle}
              </QText>
            )}
          </View>
        </Touchable>
        {onShare && (
          <Touchable
            role="button"
            aria-label={t('positionShare.open')}
            onPress={() => onShare(holding)}
            hitSlop={12}
          >
            <Ionicons name="share-outline" size={18} color={qel.sub} />
          </Touchable>
        )}
      </View>
      {token === USDC_TOKEN_INDEX ? (
        <>
          <View style={styles.figures}>
            <Cell {...figures.balances} />
            <Cell {...figures.unavailable} />
            <Cell {...figures.available} isLast />
          </View>
          <View style={styles.figures}>
            <Cell {...figures.value} />
          </View>
        </>
      ) : (
        <>
          <View style={styles.pnl}>
            <QText size={13} color={qel.sub}>
              {t('spotTrade.unrealizedPnl')}
            </QText>
            <QText
              size={13}
              weight="semi"
              color={changeColor(hidden ? null : unrealized && shownChange(unrealized), qel.text)}
            >
              {shown(pnlText(holding))}
            </QText>
          </View>
          <View style={styles.figures}>
            <Cell
              label={t('spotTrade.costPrice')}
              value={shown(
                costPrice === null ? '—' : fmtPriceFor(costPrice, market?.szDecimals, 'spot'),
              )}
            />
            <Cell {...figures.balances} />
            <Cell {...figures.unavailable} isLast />
          </View>
          <View style={styles.figures}>
            <Cell {...figures.available} />
            <Cell {...figures.value} />
            <View style={styles.noCell} />
          </View>
        </>
      )}
    </View>
  );
});

function pnlText(holding: SpotHolding): string {
  const { unrealized } = holding;
  if (unrealized === null) return '—';
  const pct = fmtPct(shownChange(spotHoldingPnlPct(holding) ?? NaN));
  return `${fmtSignedUsd(shownChange(unrealized)).replace('$', '')} (${pct})`;
}

const styles = StyleSheet.create({
  card: { gap: 8, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: HEAD_H },
  coin: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  names: { flex: 1, gap: 1 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrink: { flexShrink: 1 },
  noCell: { flex: 1 },
  pnl: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
  figures: { flexDirection: 'row', gap: 8 },
});
