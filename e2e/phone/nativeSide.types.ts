/** What `nativeSide.js` leaves in the context that the app runs in. */
export interface PhoneContext {
  phone: NativeSide;
  /** In the phone's time. */
  setTimeout(run: () => void, ms: number): number;
  setInterval(run: () => void, ms: number): number;
}

export interface NativeSide {
  link: string | null;
  language: string;
  modules: Record<string, object>;
  screen: ScreenNode[];
  errors: string[];
  entries: { id: string; url: string }[] | null;
  awaited: number;
  open(): void;
  runNext(until: number): boolean;
  touch(node: ScreenNode, event: string, details: object): void;
  tell(event: string, details: object): void;
}

export interface ScreenNode {
  tag: number;
  name: string;
  props: {
    text?: string;
    display?: string;
    importantForAccessibility?: string;
    accessible?: boolean;
    accessibilityLabel?: string;
    accessibilityState?: { disabled?: boolean };
  };
  children: ScreenNode[];
}
