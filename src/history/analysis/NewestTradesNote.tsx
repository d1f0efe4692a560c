import { useTranslation } from 'react-i18next';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** Stands beside sums of trades of which the venue no longer tells the older ones. */
export function NewestTradesNote() {
  const { t } = useTranslation('qel');
  return (
    <QText size={12} color={qel.sub}>
      {t('trades.newestOfTrades')}
    </QText>
  );
}
