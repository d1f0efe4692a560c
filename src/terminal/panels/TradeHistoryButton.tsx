import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { qel } from '@/ui/tokens';

interface TradeHistoryButtonProps {
  /** The history opens with coins alone. */
  isSpot?: boolean;
}

/** Stands at the end of the tabs of what is open. */
export function TradeHistoryButton({ isSpot = false }: TradeHistoryButtonProps) {
  const { t } = useTranslation('qel');
  return (
    <Touchable
      role="button"
      aria-label={t('spotTrade.tradeHistory')}
      onPress={() => pushGuarded(isSpot ? '/qtrades?cls=spot' : '/qtrades')}
      hitSlop={12}
    >
      <Ionicons name="document-text-outline" size={18} color={qel.sub} />
    </Touchable>
  );
}
