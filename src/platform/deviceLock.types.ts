/**
 * - declined: the user closed the question, or failed it too often
 * - unavailable: the device has no lock
 */
export type UnlockResult = 'passed' | 'declined' | 'unavailable';

export interface DeviceLock {
  /** Has the user prove with finger, face or code that the device is theirs. Never fails. */
  unlock(prompt: string): Promise<UnlockResult>;
}
