import { copyText } from './clipboard';
import type { ShareText } from './shareText.types';

export const shareText: ShareText = async (text) => {
  const share = { text };
  // Not every browser has both, whatever its types say.
  if (navigator.canShare?.(share)) {
    try {
      await navigator.share(share);
      return 'offered';
    } catch (failure) {
      // Closed without a choice.
      if (failure instanceof DOMException && failure.name === 'AbortError') return 'offered';
    }
  }
  return (await copyText(text)) ? 'copied' : 'failed';
};
