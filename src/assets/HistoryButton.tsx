import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { qel } from '@/ui/tokens';

export function HistoryButton() {
  const { t } = useTranslation('qel');
  return (
    <Touchable
      role="button"
      aria-label={t('assets.balanceHistory')}
      onPress={() => pushGuarded('/qasset-detail')}
      hitSlop={12}
    >
      <Ionicons name="time-outline" size={22} color={qel.text} />
    </Touchable>
  );
}
