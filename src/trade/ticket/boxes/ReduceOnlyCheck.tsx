import { useTranslation } from 'react-i18next';
import { withReduceOnlySwitched, type ChangeTicket } from '../ticketState';
import { OptionCheck } from './OptionCheck';

interface ReduceOnlyCheckProps {
  reduceOnly: boolean;
  change: ChangeTicket;
}

export function ReduceOnlyCheck({ reduceOnly, change }: ReduceOnlyCheckProps) {
  const { t } = useTranslation('qel');
  return (
    <OptionCheck
      topic="reduceOnly"
      checked={reduceOnly}
      label={t('orderForm.reduceOnly')}
      onPress={() => change(withReduceOnlySwitched)}
    />
  );
}
