import Ionicons from '@expo/vector-icons/Ionicons';
import { Touchable } from '@/ui/controls/Touchable';
import { isBuilt } from '@/ui/frame/isBuilt';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { qel } from '@/ui/tokens';

const HISTORY_PAGE = '/qasset-detail';

export function HistoryButton() {
  return (
    isBuilt(HISTORY_PAGE) && (
      <Touchable
        role="button"
        aria-label="Balance history"
        onPress={() => pushGuarded(HISTORY_PAGE)}
        hitSlop={12}
      >
        <Ionicons name="time-outline" size={22} color={qel.text} />
      </Touchable>
    )
  );
}
