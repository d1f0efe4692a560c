import { SkelText } from '@/ui/loading/SkelText';
import { TapToReload } from '@/ui/loading/TapToReload';

interface SendFeeProps {
  isFailed: boolean;
  onReload: () => void;
}

/** Stands for the fee of a send while the venue has not named it. */
export function SendFee({ isFailed, onReload }: SendFeeProps) {
  return isFailed ? (
    <TapToReload size={12} align="end" onPress={onReload} />
  ) : (
    <SkelText width={44} size={13} align="right" />
  );
}
