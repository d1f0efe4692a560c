import type { PhoneContext } from './nativeSide.types';

type Answer = (error: null, result?: unknown) => void;

const READ_MS = 1;
const UNLOCK_MS = 400;

/** What a phone is without the app, and keeps when the app ends: its clock, its stores and its lock. */
export class Device {
  /** In ms. Runs only while an app is in use. */
  now = Date.UTC(2026, 0, 10, 12, 45);
  readonly records = new Map<string, string>();
  readonly secrets = new Map<string, string>();
  /** What its owner has unlocked it for. */
  readonly unlocks: string[] = [];

  /** The native modules by which an app reaches all this. */
  modules({ phone, setTimeout }: PhoneContext) {
    const { records, secrets, unlocks } = this;
    const pass = (ms: number) => new Promise<void>((done) => void setTimeout(done, ms));
    const reply = (answer: Answer, result?: unknown) =>
      void setTimeout(() => answer(null, result), READ_MS);
    return {
      RNCAsyncStorage: {
        multiGet: (keys: string[], answer: Answer) =>
          reply(
            answer,
            keys.map((key) => [key, records.get(key) ?? null]),
          ),
        getAllKeys: (answer: Answer) => reply(answer, [...records.keys()]),
        multiSet(pairs: [string, string][], answer: Answer) {
          for (const [key, text] of pairs) records.set(key, text);
          reply(answer);
        },
        multiRemove(keys: string[], answer: Answer) {
          for (const key of keys) records.delete(key);
          reply(answer);
        },
      },
      ExpoSecureStore: {
        async getValueWithKeyAsync(key: string) {
          await pass(READ_MS);
          return secrets.get(key) ?? null;
        },
        setValueWithKeyAsync: async (text: string, key: string) => void secrets.set(key, text),
        deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
      },
      ExpoLocalAuthentication: {
        /** The question lies over the app, which is out of sight meanwhile. */
        async authenticateAsync({ promptDescription }: { promptDescription: string }) {
          phone.tell('appStateDidChange', { app_state: 'background' });
          await pass(UNLOCK_MS);
          unlocks.push(promptDescription);
          setTimeout(() => phone.tell('appStateDidChange', { app_state: 'active' }), UNLOCK_MS);
          return { success: true };
        },
      },
    };
  }
}
