import { createStore } from 'zustand/vanilla';
import { inFrontTimeout } from '@/ui/notices/inFrontTimeout';
import type { ReadableStore } from '@/venue/live';

/** How long a message stands. */
export const TOAST_MS = 2600;

export interface ToastMessage {
  kind: 'ok' | 'info' | 'warn' | 'err';
  text: string;
  /** The tap that it comes of: two positions that close one after the other are two messages. */
  about?: string;
}

/**
 * Tells the user something, for a moment. The newest message takes the place of the last.
 * @param about the tap that it comes of (`sayAbout`)
 */
export type Say = (kind: ToastMessage['kind'], text: string, about?: string) => void;

export interface TerminalToastSource {
  store: ReadableStore<{ message: ToastMessage | null }>;
  say: Say;
  /** The text is no longer true. */
  unsay(text: string): void;
  end(): void;
}

export function createTerminalToast(): TerminalToastSource {
  const store = createStore<{ message: ToastMessage | null }>(() => ({ message: null }));
  let endTime = () => {};
  return {
    store,
    say(kind, text, about) {
      endTime();
      store.setState({ message: { kind, text, about } });
      endTime = inFrontTimeout(() => store.setState({ message: null }), TOAST_MS);
    },
    unsay: (text) =>
      store.setState(({ message }) => (message?.text === text ? { message: null } : {})),
    end: () => endTime(),
  };
}
