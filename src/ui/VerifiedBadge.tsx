import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { colors } from './tokens';

interface VerifiedBadgeProps {
  size?: number;
  color?: string;
  /** What readers say of it. */
  label?: string;
}

/** Follows a name whose owner has linked an X account. */
export const VerifiedBadge = ({
  size = 14,
  color = colors.accent.paper,
  label = 'Linked X',
}: VerifiedBadgeProps) => (
  <MaterialIcons name="verified" role="img" aria-label={label} size={size} color={color} />
);
