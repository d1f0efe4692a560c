import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PickerButton } from '@/ui/controls/PickerButton';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import { ORDER_FORM_TYPES, ORDER_TYPE_LABEL_KEY } from '../orderTypes';
import { withType, type ChangeTicket, type PriceEntry } from '../ticketState';

interface OrderTypePickerProps<Ticket extends PriceEntry> {
  type: Ticket['type'];
  /** Default: all. */
  offered?: readonly Ticket['type'][];
  change: ChangeTicket<Ticket>;
}

export function OrderTypePicker<Ticket extends PriceEntry>({
  type,
  offered,
  change,
}: OrderTypePickerProps<Ticket>) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <PickerButton label={t(ORDER_TYPE_LABEL_KEY[type])} onPress={() => setIsOpen(true)} />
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
      />
    </>
  );
}
