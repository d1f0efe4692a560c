import { marketName } from '@/lib/marketName';
import type { Say } from './createTerminalToast';

/**
 * Has all that is said name the tap that it comes of: whoever has gone on since may have made several.
 * @param button as it reads
 * @param symbol absent for what concerns all markets
 */
export function sayAbout(say: Say, button: string, symbol?: string): Say {
  const about = tapName(button, symbol);
  return (kind, text) => say(kind, text, about);
}

export const tapName = (button: string, symbol?: string): string =>
  [symbol && marketName(symbol), button].filter(Boolean).join(' · ');
