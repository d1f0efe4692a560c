import { useToast } from '@/ui/notices/toast';
import { joinedToast, withTold, type ToldTaps } from './joinedToast';

/** Whoever reads it looks at something else, and it may take several lines. */
const TOAST = { placement: 'top', durationMs: 6000 } as const;

/**
 * Tells of taps in the app's toast. Several may end in the same second, and none takes the place of
 * another that is still being read.
 */
export function createTapToast() {
  let last: { told: ToldTaps; message: string } = { told: new Map(), message: '' };
  const isShown = () => useToast.getState().message === last.message;
  return {
    /** What comes of a tap meanwhile belongs to it: anywhere else it would lie beneath. */
    isShown,
    tell(text: string, about?: string): void {
      const { show } = useToast.getState();
      if (!about) return show(text, TOAST);
      const told = withTold(isShown() ? last.told : new Map(), about, text);
      const { title, message } = joinedToast(told);
      last = { told, message };
      show(message, { ...TOAST, title });
    },
  };
}
