/** Credentials and keys. An entry is readable on this device alone, and leaves it in no backup. */
export interface SecureStore {
  get(key: string): Promise<string | null>;
  set(key: string, text: string): Promise<void>;
  remove(key: string): Promise<void>;
}
