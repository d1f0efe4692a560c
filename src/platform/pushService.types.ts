import type { NotificationData } from '@contract/backend';

/** As its sender wrote it: nobody has checked what `data` holds. */
export interface ArrivedPush {
  title: string | null;
  body: string | null;
  data: NotificationData;
}

export interface PushTap {
  /** Of the push; empty when the platform has none. */
  id: string;
  /** What of the push was tapped; empty for the push itself where the platform does not say. */
  action: string;
  /** When it was delivered. */
  date: number;
  data: NotificationData;
}

export interface PushPermission {
  isGranted: boolean;
  /** The system would still put the question to the user. */
  canAsk: boolean;
}

/** Messages that reach the user while the app is closed. Every call may fail. */
export interface PushService {
  /** False on an emulator and wherever nothing can arrive. */
  readonly isDevice: boolean;
  permission(): Promise<PushPermission>;
  askPermission(): Promise<PushPermission>;
  openSettings(): Promise<void>;
  /** Makes the kinds of messages that the user can tell apart in the phone's settings. */
  createChannels(): Promise<void>;
  /** Names this device to whoever sends. Asked for over the network. */
  token(): Promise<string>;
  setBadge(count: number): Promise<unknown>;
  /** Takes what has arrived off the system's list. */
  dismissAll(): Promise<void>;
  /** Whether the system shows what arrives while the app runs. */
  showWhen(isShown: () => boolean): void;
  onArrival(listener: (push: ArrivedPush) => void): () => void;
  onTap(listener: (tap: PushTap) => void): () => void;
  /** The tap that has started the app. */
  launchTap(): Promise<PushTap | null>;
}
