import { askToNotifyAtFirstDeposit } from '@/notifications/pushes/pushAsks';
import { COPIED_MS } from '@/ui/controls/CopyIconButton';
import { useCopy } from '@/ui/controls/useCopy';

export function useCopyAddress(address: string): { isCopied: boolean; copyAddress: () => void } {
  const { isCopied, copy } = useCopy(COPIED_MS);
  async function copyAddress() {
    if (address && (await copy(address))) void askToNotifyAtFirstDeposit();
  }
  return { isCopied, copyAddress: () => void copyAddress() };
}
