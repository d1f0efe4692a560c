export interface Haptics {
  /** One light impact. Both reject where the device has none. */
  tap(): Promise<void>;
  /** The tick of a choice that changes. */
  select(): Promise<void>;
}
