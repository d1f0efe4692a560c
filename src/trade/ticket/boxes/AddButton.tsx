import Ionicons from '@expo/vector-icons/Ionicons';
import { Touchable } from '@/ui/controls/Touchable';
import { qel } from '@/ui/tokens';

/** Beside what is available: a way to more. */
export const AddButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Touchable role="button" aria-label={label} onPress={onPress} hitSlop={12}>
    <Ionicons name="add-circle-outline" size={15} color={qel.accent} />
  </Touchable>
);
