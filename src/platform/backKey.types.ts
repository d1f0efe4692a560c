/** The phone's own way back. */
export interface BackKey {
  /** Until the answered function is called, the key does this and nothing else. */
  take(handler: () => void): () => void;
}
