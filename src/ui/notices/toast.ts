import { create } from 'zustand';

export interface ToastOptions {
  title?: string | null;
  placement?: 'bottom' | 'top' | null;
  /** A toast without one cannot be tapped. */
  onPress?: (() => void) | null;
  /** From its start to the start of its fade-out. */
  durationMs?: number | null;
}

interface ToastFields {
  /** Null: no toast. */
  message: string | null;
  title: string | null;
  placement: 'bottom' | 'top';
  onPress: (() => void) | null;
  durationMs: number;
}

export interface ToastStore extends ToastFields {
  /** There is no queue: the newest toast replaces the one on screen. */
  show(message: string, options?: ToastOptions): void;
  hide(): void;
}

const NO_TOAST: ToastFields = {
  message: null,
  title: null,
  placement: 'bottom',
  onPress: null,
  durationMs: 2400,
};

/**
 * Code that shows a toast calls `useToast.getState().show(…)`: a screen that binds the store
 * instead is drawn again with every toast.
 */
export const useToast = create<ToastStore>((set) => ({
  ...NO_TOAST,
  show: (message, options = {}) =>
    set({
      message,
      title: options.title ?? NO_TOAST.title,
      placement: options.placement ?? NO_TOAST.placement,
      onPress: options.onPress ?? NO_TOAST.onPress,
      durationMs: options.durationMs ?? NO_TOAST.durationMs,
    }),
  hide: () => set(NO_TOAST),
}));
