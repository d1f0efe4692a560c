import { COPIED_MS } from '@/ui/controls/CopyIconButton';
import { useCopy } from '@/ui/controls/useCopy';
import { noteAddressTaken } from './addressTaken';

export function useCopyAddress(address: string): { isCopied: boolean; copyAddress: () => void } {
  const { isCopied, copy } = useCopy(COPIED_MS);
  async function copyAddress() {
    if (address && (await copy(address))) noteAddressTaken();
  }
  return { isCopied, copyAddress: () => void copyAddress() };
}
