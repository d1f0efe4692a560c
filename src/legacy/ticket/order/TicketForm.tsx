import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IS_MAINNET } from '@/settings/posture';
import { Button } from '@/ui/controls/Button';
import { Input } from '@/ui/controls/Input';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { SegmentedControl } from '../../kit/SegmentedControl';
import { Skeleton } from '../../kit/Skeleton';
import { TallForm } from '../../kit/TallForm';
import { estimateLiqPrice } from '../ticketMaths';
import { Checkbox } from './Checkbox';
import { LeverageBox } from './LeverageBox';
import { OrderTypeTabs } from './OrderTypeTabs';
import { SizeBox } from './SizeBox';
import { openingPrice, PLACING, withSide, withUnit, type TicketEntries } from './ticketEntries';
import { TicketHead } from './TicketHead';
import { TicketReceiptView } from './TicketReceiptView';
import { useTicketForm } from './useTicketForm';

interface TicketFormProps {
  symbol: string;
  entries: TicketEntries;
  onEntries: (entries: TicketEntries) => void;
  open: boolean;
  onClose: () => void;
  onTraded?: (symbol: string) => void;
}

const SIDES = [
  { label: 'BUY / LONG', value: 'long' },
  { label: 'SELL / SHORT', value: 'short' },
] as const;

const LIVE_NOTE = IS_MAINNET
  ? 'Live Hyperliquid — signed on-device by your agent wallet.'
  : 'Live Hyperliquid testnet — signed on-device by your agent wallet.';
const PAPER_NOTE = 'Paper trade — simulated execution, no real funds.';

export function TicketForm({
  symbol,
  entries,
  onEntries,
  open,
  onClose,
  onTraded,
}: TicketFormProps) {
  const ticket = useTicketForm({ symbol, entries, onEntries, open, onTraded });
  const { isLive, leverage, entry, quote, szDecimals, terms } = ticket;
  const { side, type, isReduceOnly } = entries;
  const [isSliding, setIsSliding] = useState(false);
  const opensAt = openingPrice(entries, entry);
  const change = (part: Partial<TicketEntries>) => onEntries({ ...entries, ...part });

  if (ticket.placed) {
    return (
      <TallForm>
        <TicketReceiptView {...ticket.placed} szDecimals={szDecimals} onClose={onClose} />
      </TallForm>
    );
  }
  return (
    <TallForm
      scrollEnabled={!isSliding}
      foot={
        <>
          {/* Here, so that nobody has to look for what holds the button back. */}
          <View role="status" style={styles.messages}>
            {[...ticket.problems, ticket.trouble].map(
              (text) =>
                text && (
                  <Text key={text} color={colors.pnl.loss}>
                    {text}
                  </Text>
                ),
            )}
            {quote?.warnings
              .filter((text) => !/high leverage/i.test(text))
              .map((text) => (
                <Text key={text} color={colors.margin.caution}>
                  {text}
                </Text>
              ))}
          </View>
          <Button
            variant={side}
            title={`${PLACING[side]} ${symbol}`}
            disabled={!ticket.canSubmit}
            loading={ticket.busy}
            onPress={ticket.submit}
          />
          <Text variant="caption" style={styles.note}>
            {ticket.waitsFor ?? (isLive ? LIVE_NOTE : PAPER_NOTE)}
          </Text>
        </>
      }
    >
      <TicketHead symbol={symbol} price={ticket.price} szDecimals={szDecimals} onClose={onClose} />
      <SegmentedControl
        options={SIDES}
        value={side}
        onChange={(chosen) => onEntries(withSide(entries, chosen))}
        activeColor={colors.side[side]}
      />
      <OrderTypeTabs
        type={type}
        isPostOnly={entries.isPostOnly}
        canPostOnly={isLive}
        onChange={change}
      />
      {type === 'limit' && (
        <Input
          mono
          label="Limit price (USD)"
          keyboardType="decimal-pad"
          value={entries.limitPx}
          onChangeText={(limitPx) => change({ limitPx })}
          hint={
            isLive
              ? 'Rests until the market reaches your price'
              : 'Limit orders place on testnet — switch trading mode to send one'
          }
        />
      )}
      <SizeBox
        symbol={symbol}
        size={entries.size}
        unit={entries.unit}
        isLive={isLive}
        onSize={(size) => change({ size })}
        onUnit={(unit) => onEntries(withUnit(entries, unit, terms))}
      />
      {leverage === null ? (
        <Skeleton height={44} />
      ) : (
        <LeverageBox
          leverage={leverage}
          maxLeverage={ticket.maxLeverage}
          color={colors.side[side]}
          entry={opensAt}
          liquidation={estimateLiqPrice(opensAt, leverage, side, ticket.maxLeverage)}
          // Of an order at market.
          quotedLiquidation={
            quote && type === 'market' ? Number(quote.liquidationPrice) : undefined
          }
          szDecimals={szDecimals}
          onChange={(chosen) => change({ leverage: chosen })}
          onDragging={setIsSliding}
        />
      )}
      {!isLive && (
        <Checkbox
          label="Take profit / stop loss"
          checked={entries.hasStops}
          onPress={() => change({ hasStops: !entries.hasStops })}
        />
      )}
      {!isLive && entries.hasStops && (
        <View style={styles.pair}>
          {(
            [
              ['Stop loss', 'stopLoss'],
              ['Take profit', 'takeProfit'],
            ] as const
          ).map(([label, name]) => (
            <View key={name} style={styles.half}>
              <Input
                mono
                label={label}
                keyboardType="decimal-pad"
                value={entries[name]}
                onChangeText={(text) => change({ [name]: text })}
              />
            </View>
          ))}
        </View>
      )}
      {/* Also when the position has gone meanwhile: nobody could untick it. */}
      {isLive && (ticket.hasPosition || isReduceOnly) && (
        <Checkbox
          label="Reduce only"
          checked={isReduceOnly}
          onPress={() => change({ isReduceOnly: !isReduceOnly })}
        />
      )}
    </TallForm>
  );
}

const styles = StyleSheet.create({
  note: { textAlign: 'center' },
  pair: { flexDirection: 'row', gap: spacing.md },
  half: { flex: 1 },
  messages: { gap: spacing.xs },
});
