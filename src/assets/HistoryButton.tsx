import Ionicons from '@expo/vector-icons/Ionicons';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { qel } from '@/ui/tokens';

export function HistoryButton() {
  return (
    <Touchable
      role="button"
      aria-label="Balance history"
      onPress={() => pushGuarded('/qasset-detail')}
      hitSlop={12}
    >
      <Ionicons name="time-outline" size={22} color={qel.text} />
    </Touchable>
  );
}
