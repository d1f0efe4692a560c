import { StyleSheet, View } from 'react-native';
import { fmtNum, fmtUsd } from '@/lib/numberFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { Button } from '@/ui/controls/Button';
import { Divider } from '@/ui/Divider';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { DetailRow } from '../../kit/DetailRow';
import { fmtCoinPrice } from '../../prices/coinPrice';
import type { TicketReceipt } from './ticketReceipt';

interface TicketReceiptViewProps {
  receipt: TicketReceipt;
  /** What the heading does not say: a rest that found nobody to trade with. */
  note: string | null;
  szDecimals?: number;
  onClose: () => void;
}

export function TicketReceiptView({ receipt, note, szDecimals, onClose }: TicketReceiptViewProps) {
  const { symbol, side, isResting, orderId, size, price, fees, liquidation, at } = receipt;
  return (
    <View style={styles.receipt}>
      <Text variant="heading" role="heading">
        {isResting ? 'Order resting' : 'Order filled'}
      </Text>
      <Text variant="caption">
        {isResting ? 'placed' : 'filled'} at {fmtDateTime(at).slice(11)}
      </Text>
      {note !== null && <Text color={colors.margin.caution}>{note}</Text>}
      <Divider />
      <DetailRow name="Market" value={symbol} />
      <DetailRow name="Side" value={side.toUpperCase()} color={colors.side[side]} />
      <DetailRow name="Size" value={`${fmtNum(size, 6)} ${symbol}`} />
      <DetailRow name="Entry" value={fmtCoinPrice(price, szDecimals)} />
      <DetailRow name="Notional" value={fmtUsd(size * price)} />
      {fees && (
        <>
          <Divider />
          <DetailRow name="Venue fee" value={fmtUsd(fees.venue, 4)} />
          <DetailRow name="Vorlo fee" value={fmtUsd(fees.vorlo, 4)} />
        </>
      )}
      {liquidation !== undefined && (
        <DetailRow
          name="Liquidation"
          value={fmtCoinPrice(liquidation, szDecimals)}
          color={colors.margin.caution}
        />
      )}
      <Divider />
      <Text variant="caption">order {orderId}</Text>
      <Button variant="ghost" title="Done" onPress={onClose} />
      <Button
        variant="ghost"
        title="View position"
        onPress={() => {
          onClose();
          pushGuarded('/positions');
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ receipt: { gap: spacing.sm } });
