import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { noteReloadTap } from '@/core/reloadTaps';
import { AlertText } from '@/ui/AlertText';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { AccountLines } from './boxes/AccountLines';
import { OrderTypePicker } from './boxes/OrderTypePicker';
import { sameOrderFormProps, type OrderFormProps } from './orderFormProps';
import { TicketSection } from './TicketSection';
import { useOrderTicket } from './useOrderTicket';

/**
 * The order ticket. It places nothing itself: a tap hands the host what the user wants. Every
 * handler has to stay the same function, or the ticket is drawn with each change of the book.
 */
export const QelOrderForm = memo(OrderForm, sameOrderFormProps);

function OrderForm(props: OrderFormProps) {
  const form = useOrderTicket(props);
  const { busy = false, busyReason, onBusyRetry } = props;
  const { type, refusal } = form.ticket;
  return (
    <View style={styles.ticket}>
      <OrderTypePicker type={type} change={form.change} />
      <TicketSection {...form} host={props}>
        <AccountLines {...props} />
      </TicketSection>
      <View style={styles.lastLine}>
        {busy && busyReason !== undefined ? (
          <BusyLine reason={busyReason} onRetry={onBusyRetry} />
        ) : (
          refusal !== null && (
            <AlertText size={11} style={styles.refusal}>
              {refusal}
            </AlertText>
          )
        )}
      </View>
    </View>
  );
}

function BusyLine({ reason, onRetry }: { reason: string; onRetry?: () => void }) {
  const { t } = useTranslation('qel');
  function reload() {
    noteReloadTap();
    onRetry?.();
  }
  return (
    <>
      <QText size={11} color={qel.sub} numberOfLines={1}>
        {reason}
      </QText>
      {onRetry && (
        <Touchable role="button" aria-label={t('state.tapToReload')} onPress={reload} hitSlop={10}>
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
  // Its place is kept, in what parts the ticket from what stands below: nothing moves for a line.
  lastLine: { flexDirection: 'row', gap: 8, minHeight: textLineHeight(11), marginTop: -6 },
  refusal: { flex: 1 },
});
