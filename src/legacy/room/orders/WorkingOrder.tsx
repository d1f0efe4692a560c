import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { OrderListRow } from '@/core/overlay/overlay';
import { fmtUsd } from '@/lib/numberFormat';
import { useCancelling } from '@/positions/exits/useCancelling';
import { Button } from '@/ui/controls/Button';
import { useToast } from '@/ui/notices/toast';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import type { VenueOpenOrders } from '@/venue/orders/venueOpenOrders';
import { Badge } from '../../kit/Badge';
import { useSzDecimals } from '../../prices/useSzDecimals';
import { isSale, orderTitle, stateLabel } from './workingOrders';

interface WorkingOrderProps {
  order: OrderListRow;
  /** The user's orders as the venue lists them. */
  venue: VenueOpenOrders;
  /** Whether a tap can have been meant for this row. */
  isSettled: () => boolean;
}

export function WorkingOrder({ order, venue, isSettled }: WorkingOrderProps) {
  const { symbol, venueOrderId, notional, state } = order;
  const szDecimals = useSzDecimals(symbol);
  const [trouble, setTrouble] = useState<string | null>(null);
  const title = orderTitle(order, szDecimals);
  // The lists leave out what was cancelled here: there is nothing more to hide, and no card to read on.
  const { pending, cancel } = useCancelling({ venue, hide() {} }, (kind, text) =>
    kind === 'err' ? setTrouble(text) : useToast.getState().show(text),
  );
  return (
    <View style={styles.order}>
      <View style={styles.texts}>
        <View style={styles.title}>
          <Text variant="label" color={colors.side[isSale(order) ? 'short' : 'long']}>
            {title}
          </Text>
          <Badge label={stateLabel(order)} tone={TONES[state]} />
        </View>
        <Text variant="monoCaption">
          {fmtUsd(notional)} · {symbol}
        </Text>
        {trouble && (
          <Text variant="caption" role="alert" color={colors.pnl.loss}>
            {trouble}
          </Text>
        )}
      </View>
      {venueOrderId !== '' && (
        <Button
          title="Cancel"
          aria-label={`Cancel ${title}`}
          variant="ghost"
          size="compact"
          loading={pending.has(venueOrderId)}
          onPress={() => {
            if (!isSettled()) return;
            setTrouble(null);
            cancel({ symbol, venueOrderId, name: `${symbol} ${title}` });
          }}
        />
      )}
    </View>
  );
}

const TONES: Partial<Record<string, 'positive' | 'warning'>> = {
  resting: 'positive',
  pending_activation: 'warning',
};

const styles = StyleSheet.create({
  order: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: spacing.md,
    borderBottomWidth: hairlineWidth,
    borderBottomColor: colors.border.hairline,
  },
  texts: { flex: 1, gap: spacing.xs },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
});
