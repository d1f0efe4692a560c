import { isOneOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';

/** Whether an existing account was offered the unified mode. One record for each wallet. */
export interface UnifiedPrompt {
  choice: 'switch' | 'later' | null;
  /** The account is unified: there is nothing to offer any more. */
  done: boolean;
}

const DEFAULT: UnifiedPrompt = { choice: null, done: false };

const storageKey = (user: string): string => `vorlo.unifiedPrompt.v1.${user.trim().toLowerCase()}`;

/** Null when the record cannot be read: then nothing is known, and nothing should be done. */
export async function readUnifiedPrompt(user: string): Promise<UnifiedPrompt | null> {
  try {
    const text = await keyValueStore.get(storageKey(user));
    const stored: unknown = text === null ? DEFAULT : JSON.parse(text);
    return isPrompt(stored) ? { choice: stored.choice, done: stored.done } : DEFAULT;
  } catch {
    return null;
  }
}

const isPrompt = (value: unknown): value is UnifiedPrompt =>
  isRecord(value) &&
  (value.choice === null || isOneOf('switch', 'later')(value.choice)) &&
  typeof value.done === 'boolean';

export async function changeUnifiedPrompt(
  user: string,
  change: Partial<UnifiedPrompt>,
): Promise<void> {
  const prompt = (await readUnifiedPrompt(user)) ?? DEFAULT;
  await keyValueStore.set(storageKey(user), JSON.stringify({ ...prompt, ...change }));
}
