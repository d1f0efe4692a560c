import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { OrderTypeExplainerSheet } from '@/trade/explainer/OrderTypeExplainerSheet';
import { ORDER_TYPE_LABEL_KEY } from '@/trade/explainer/orderTypeLabels';
import { PickerButton } from '@/ui/controls/PickerButton';
import { Touchable } from '@/ui/controls/Touchable';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import { qel } from '@/ui/tokens';
import { ORDER_FORM_TYPES } from '../orderTypes';
import { withType, type ChangeTicket, type PriceEntry } from '../ticketState';

interface OrderTypePickerProps<Ticket extends PriceEntry> {
  type: Ticket['type'];
  /** Default: all. Only these are explained, too. */
  offered?: readonly Ticket['type'][];
  /** The side whose case is explained first. */
  side?: 'buy' | 'sell';
  change: ChangeTicket<Ticket>;
}

export function OrderTypePicker<Ticket extends PriceEntry>({
  type,
  offered,
  side,
  change,
}: OrderTypePickerProps<Ticket>) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  // "next": once the choice has left the screen.
  const [explaining, setExplaining] = useState<'no' | 'next' | 'now'>('no');
  const explain = t('orderForm.orderTypeExplain');
  return (
    <View>
      <PickerButton
        label={t(ORDER_TYPE_LABEL_KEY[type])}
        onPress={() => setIsOpen(true)}
        style={styles.picker}
      />
      <Touchable
        role="button"
        aria-label={explain}
        onPress={() => setExplaining('now')}
        hitSlop={{ top: 4, bottom: 4 }}
        style={styles.explain}
      >
        <Ionicons name="information-circle-outline" size={16} color={qel.hint} />
      </Touchable>
      <ChoiceSheet
        open={isOpen}
        title={t('orderForm.orderTypeTitle')}
        choices={ORDER_FORM_TYPES.filter((choice) => offered?.includes(choice.type) ?? true).map(
          ({ type: id, text, icon }) => ({
            id,
            icon,
            label: t(ORDER_TYPE_LABEL_KEY[id]),
            description: t(text),
          }),
        )}
        current={type}
        onSelect={(chosen) => change((ticket) => withType(ticket, chosen))}
        onClose={() => setIsOpen(false)}
        onClosed={() => setExplaining((wish) => (wish === 'next' ? 'now' : wish))}
        explain={{
          label: explain,
          onPress: () => {
            setExplaining('next');
            setIsOpen(false);
          },
        }}
      />
      <OrderTypeExplainerSheet
        open={explaining === 'now'}
        type={type}
        side={side}
        tabs={offered}
        onClose={() => setExplaining('no')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // Between its name and its caret.
  picker: { gap: 38 },
  // Over the picker, left of its caret: a button can't stand inside another one.
  explain: {
    position: 'absolute',
    right: 25,
    top: 0,
    bottom: 0,
    width: 34,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
