import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { OrderRow } from '../orders/orderRows';
import { orderStatusWord, statusReasonKey } from '../orders/orderWords';
import { filledPct } from './orderDetail';

const LOOKS = {
  filled: { icon: 'checkmark', color: qel.up },
  rejected: { icon: 'close', color: qel.down },
  other: { icon: 'remove', color: qel.sub },
} as const;

/** What became of an order, and why. */
export function OrderHero({ order }: { order: OrderRow }) {
  const { t } = useTranslation('qel');
  const { status } = order;
  const isFilled = status === 'filled';
  const { icon, color } =
    LOOKS[isFilled ? 'filled' : /reject/i.test(status) ? 'rejected' : 'other'];
  const reason = statusReasonKey(status);
  return (
    <View style={styles.hero}>
      <View style={styles.mark}>
        <View style={[styles.halo, { backgroundColor: color }]} />
        <View style={[styles.disc, { backgroundColor: color }]}>
          <Ionicons name={icon} size={24} color={qel.bg} />
        </View>
      </View>
      <QText size={17} weight="semi" color={color}>
        {isFilled ? t('trades.filledPct', { pct: filledPct(order) }) : orderStatusWord(status, t)}
      </QText>
      {reason && (
        <QText size={12} color={qel.sub} style={styles.reason}>
          {t(reason)}
        </QText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', gap: 6, paddingVertical: 12 },
  mark: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center', marginBottom: 4 },
  halo: { position: 'absolute', inset: 0, borderRadius: 32, opacity: 0.15 },
  disc: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  reason: { textAlign: 'center' },
});
