import Ionicons from '@expo/vector-icons/Ionicons';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { KV } from '@/ui/figures/KV';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { AmountGroup } from './amount/AmountGroup';
import { OrderTypePicker } from './boxes/OrderTypePicker';
import { SideCta } from './boxes/SideCta';
import { TicketOptions } from './boxes/TicketOptions';
import { ConditionalBoxes } from './conditional/ConditionalBoxes';
import type { OrderSide } from './intent';
import { sameOrderFormProps, type OrderFormProps } from './orderFormProps';
import { LimitPriceRow } from './price/LimitPriceRow';
import type { SideReading } from './readTicket';
import { useOrderTicket } from './useOrderTicket';

/**
 * The order ticket. It places nothing itself: a tap hands the host what the user wants. Every
 * handler has to stay the same function, or the ticket is drawn with each change of the book.
 */
export const QelOrderForm = memo(OrderForm, sameOrderFormProps);

function OrderForm(props: OrderFormProps) {
  const { t } = useTranslation('qel');
  const { ticket, market, reading, change, submit } = useOrderTicket(props);
  const { szDecimals, busy = false, busyReason, onBusyRetry } = props;
  const { avbl, avblStale = false, notice, earnHint, onEarnHint, onAddFunds } = props;
  const { type, reduceOnly, tapped } = ticket;
  const { problems } = reading;

  const sideButton = (side: OrderSide, title: string, color: string) => (
    <SideBlock
      {...reading.sides[side]}
      isMaxStale={avbl !== null && avblStale && !reduceOnly}
      title={title}
      color={color}
      held={busy}
      tapped={tapped === side}
      onTap={() => submit(side)}
    />
  );

  return (
    <View style={styles.ticket}>
      <OrderTypePicker type={type} change={change} />
      {type === 'Conditional' && (
        <ConditionalBoxes
          stop={ticket.stop}
          exec={ticket.exec}
          condLimit={ticket.condLimit}
          szDecimals={szDecimals}
          problems={problems}
          change={change}
        />
      )}
      {type === 'Limit' && (
        <LimitPriceRow
          price={ticket.price}
          bboOn={ticket.bboOn}
          bboOption={ticket.bboOption}
          szDecimals={szDecimals}
          problem={problems.price}
          change={change}
        />
      )}
      <AmountGroup
        amount={ticket.amount}
        pct={reading.pct}
        coinName={market.coinName}
        problem={problems.amount}
        change={change}
        onSliderDragging={props.onSliderDragging}
      />
      {notice !== undefined && (
        <QText size={11} color={qel.sub}>
          {notice}
        </QText>
      )}
      <KV
        k={t('orderForm.avbl')}
        v={avbl === null ? '—' : `${avbl.toFixed(2)} USDC`}
        muted={avblStale}
        right={onAddFunds && <AddFundsButton onPress={onAddFunds} />}
      />
      {earnHint && (
        <Touchable role="button" aria-label={earnHint} onPress={onEarnHint} hitSlop={4}>
          <QText size={11} color={qel.sub}>
            {earnHint}
          </QText>
        </Touchable>
      )}
      <TicketOptions
        ticket={ticket}
        slippage={reading.slippage}
        problems={problems}
        change={change}
      />
      {sideButton('long', t('orderForm.buyLong'), qel.up)}
      {sideButton('short', t('orderForm.sellShort'), qel.down)}
      <View style={styles.busy}>
        {busy && busyReason !== undefined && <BusyLine reason={busyReason} onRetry={onBusyRetry} />}
      </View>
    </View>
  );
}

interface SideBlockProps extends SideReading {
  isMaxStale: boolean;
  title: string;
  color: string;
  held: boolean;
  tapped: boolean;
  onTap: () => void;
}

function SideBlock({ max, cost, isMaxStale, isBlocked, ...button }: SideBlockProps) {
  const { t } = useTranslation('qel');
  return (
    <View>
      <KV k={t('orderForm.max')} v={max} muted={isMaxStale} />
      <KV k={t('orderForm.cost')} v={cost} />
      <SideCta {...button} blocked={isBlocked} style={styles.cta} />
    </View>
  );
}

function AddFundsButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation('qel');
  return (
    <Touchable role="button" aria-label={t('terminal.addFunds')} onPress={onPress} hitSlop={12}>
      <Ionicons name="add-circle-outline" size={15} color={qel.accent} />
    </Touchable>
  );
}

function BusyLine({ reason, onRetry }: { reason: string; onRetry?: () => void }) {
  const { t } = useTranslation('qel');
  return (
    <>
      <QText size={11} color={qel.sub} numberOfLines={1}>
        {reason}
      </QText>
      {onRetry && (
        <Touchable role="button" aria-label={t('state.tapToReload')} onPress={onRetry} hitSlop={10}>
          <QText size={11} color={qel.accent} numberOfLines={1}>
            {t('state.tapToReload')}
          </QText>
        </Touchable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  ticket: { gap: 8 },
  cta: { marginTop: 4 },
  // Its place is kept, in what parts the ticket from what stands below: nothing moves for it.
  busy: { flexDirection: 'row', gap: 8, height: textLineHeight(11), marginTop: -6 },
});
