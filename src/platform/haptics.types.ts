export interface Haptics {
  /** One light impact. All reject where the device has none. */
  tap(): Promise<void>;
  /** The tick of a choice that changes. */
  select(): Promise<void>;
  /** How an action has ended. */
  success(): Promise<void>;
  failure(): Promise<void>;
  /** Something needs a look. */
  warning(): Promise<void>;
}
