import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { PickerButton } from '@/ui/controls/PickerButton';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import { ORDER_FORM_TYPES, ORDER_TYPE_LABEL_KEY } from '../orderTypes';
import { withType, type ChangeTicket, type TicketState } from '../ticketState';

interface OrderTypePickerProps {
  type: TicketState['type'];
  change: ChangeTicket;
}

export function OrderTypePicker({ type, change }: OrderTypePickerProps) {
  const { t } = useTranslation('qel');
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <PickerButton label={t(ORDER_TYPE_LABEL_KEY[type])} onPress={() => setIsOpen(true)} />
      <ChoiceSheet
        open={isOpen}
        title={t('orderForm.orderTypeTitle')}
        choices={ORDER_FORM_TYPES.map(({ type: id, text, icon }) => ({
          id,
          icon,
          label: t(ORDER_TYPE_LABEL_KEY[id]),
          description: t(text),
        }))}
        current={type}
        onSelect={(chosen) => change((ticket) => withType(ticket, chosen))}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}
