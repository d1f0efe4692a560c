import type { PriceAlert } from '@contract/backend';
import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { fmtClock } from '@/lib/timeFormat';
import { QSwitch } from '@/ui/controls/QSwitch';
import { Touchable } from '@/ui/controls/Touchable';
import { DexTag } from '@/ui/DexTag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import {
  ALERT_TYPE_OPTIONS,
  FREQUENCY_OPTIONS,
  labelKeyOf,
  PRICE_TYPE_OPTIONS,
} from './priceAlertOptions';
import { alertBasePxText, alertValueText, sleepingUntil } from './priceAlertRow';

interface PriceAlertRowProps {
  alert: PriceAlert;
  /** For an alert that sleeps. */
  now: number;
  isDeleting: boolean;
  onSwitch: (enabled: boolean) => void;
  onDelete: () => void;
  /** Only where alerts of several markets stand together. */
  onOpenMarket?: () => void;
}

export function PriceAlertRow({ alert, now, onOpenMarket, ...controls }: PriceAlertRowProps) {
  const { t } = useTranslation('qel');
  const { alertType, priceType, frequency, note, status } = alert;
  const label = (key: ReturnType<typeof labelKeyOf>) => key && t(key);
  const base = alertBasePxText(alert);
  const asleep = sleepingUntil(alert, now);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        {onOpenMarket && <MarketLine symbol={alert.symbol} onPress={onOpenMarket} />}
        <QText weight="med" color={status === 'active' ? qel.text : qel.sub}>
          {[label(labelKeyOf(ALERT_TYPE_OPTIONS, alertType)), alertValueText(alert)].join(' ')}
        </QText>
        <QText size={12} color={qel.sub} numberOfLines={1}>
          {[
            label(labelKeyOf(PRICE_TYPE_OPTIONS, priceType)),
            label(labelKeyOf(FREQUENCY_OPTIONS, frequency)),
            note,
          ]
            .filter(Boolean)
            .join(' · ')}
        </QText>
        {base && (
          <QText size={12} color={qel.sub}>
            {t('alerts.basePriceCaptured', { price: base })}
          </QText>
        )}
        {asleep && (
          <QText size={12} color={qel.sub}>
            {t('alerts.sleepingUntil', { time: fmtClock(asleep) })}
          </QText>
        )}
      </View>
      <RowControls status={status} {...controls} />
    </View>
  );
}

function MarketLine({ symbol, onPress }: { symbol: string; onPress: () => void }) {
  const { dex } = splitSymbol(symbol);
  return (
    <Touchable role="link" onPress={onPress} hitSlop={8} style={styles.market}>
      <QText size={13} weight="semi" numberOfLines={1}>
        {pairLabel(symbol)}
      </QText>
      {dex && <DexTag dex={dex} />}
      <Ionicons name="chevron-forward" size={12} color={qel.sub} aria-hidden />
    </Touchable>
  );
}

type RowControlsProps = Pick<PriceAlertRowProps, 'isDeleting' | 'onSwitch' | 'onDelete'> &
  Pick<PriceAlert, 'status'>;

function RowControls({ status, isDeleting, onSwitch, onDelete }: RowControlsProps) {
  const { t } = useTranslation('qel');
  const hasEnded = status === 'triggered' || status === 'expired';
  return (
    <View style={styles.controls}>
      {hasEnded ? (
        <QText size={12} weight="med" color={status === 'triggered' ? qel.accent : qel.sub}>
          {t(`alerts.${status}`)}
        </QText>
      ) : (
        <QSwitch
          value={status !== 'disabled'}
          onValueChange={onSwitch}
          accessibilityLabel={t('alerts.toggleA11y')}
        />
      )}
      <Touchable
        role="button"
        aria-label={t('alerts.deleteA11y')}
        aria-busy={isDeleting}
        disabled={isDeleting}
        onPress={onDelete}
        hitSlop={{ top: 12, bottom: 12, left: 8, right: 16 }}
        style={styles.trash}
      >
        {isDeleting ? (
          <ActivityIndicator size="small" color={qel.sub} />
        ) : (
          <Ionicons name="trash-outline" size={18} color={qel.sub} />
        )}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  texts: { flex: 1, gap: 3 },
  market: { flexDirection: 'row', alignItems: 'center', gap: 6, alignSelf: 'flex-start' },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  trash: { width: 20, height: 24, alignItems: 'center', justifyContent: 'center' },
});
