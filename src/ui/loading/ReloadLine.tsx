import type { StyleProp, ViewStyle } from 'react-native';
import { TapToReload, type TapToReloadProps } from './TapToReload';
import { useOneReload } from './useOneReload';
import { useQuietStuck } from './useQuietStuck';

export interface ReloadLineProps {
  on: boolean;
  onRetry?: () => void;
  retrying?: boolean;
  /** How long the condition must hold first. */
  quietMs?: number;
  size?: number;
  align?: TapToReloadProps['align'];
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** "Tap to reload" for a condition that is no load. Away for 3 seconds after a press. */
export function ReloadLine({
  on,
  onRetry,
  retrying = false,
  quietMs = 0,
  size = 12,
  ...view
}: ReloadLineProps) {
  const wait = useQuietStuck(on, onRetry, { afterMs: quietMs });
  const offer = useOneReload(
    wait.stuck || wait.retrying,
    onRetry && wait.reload,
    retrying || wait.retrying,
  );
  return offer.show ? <TapToReload {...view} size={size} onPress={offer.reload} /> : null;
}
