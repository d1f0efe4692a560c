import { isOneOf } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { keyValueStore } from '@/platform/keyValueStore';

/** Whether a new account was moved to the venue's unified mode. One record for each wallet. */
export interface AccountTypeStep {
  choice: 'continue' | 'keep' | null;
  done: boolean;
  /** Null: not judged yet. */
  eligible: boolean | null;
}

const DEFAULT: AccountTypeStep = { choice: null, done: false, eligible: null };

export const accountTypeStepStorageKey = (user: string): string =>
  `vorlo.accountTypeStep.v1.${user.toLowerCase()}`;

/** Null when the record cannot be read: then nothing is known, and nothing should be done. */
export async function readAccountTypeStep(user: string): Promise<AccountTypeStep | null> {
  try {
    const text = await keyValueStore.get(accountTypeStepStorageKey(user));
    const stored: unknown = text === null ? DEFAULT : JSON.parse(text);
    return isStep(stored) ? { ...DEFAULT, ...stored } : DEFAULT;
  } catch {
    return null;
  }
}

/** Earlier versions wrote no `eligible`. */
const isStep = (value: unknown): value is Omit<AccountTypeStep, 'eligible'> =>
  isRecord(value) &&
  (value.choice === null || isOneOf('continue', 'keep')(value.choice)) &&
  typeof value.done === 'boolean' &&
  (value.eligible == null || typeof value.eligible === 'boolean');

export const setAccountTypeStepEligible = (user: string, eligible: boolean): Promise<void> =>
  changeStep(user, { eligible });

export const writeAccountTypeChoice = (
  user: string,
  choice: AccountTypeStep['choice'],
): Promise<void> => changeStep(user, { choice });

export const markAccountTypeStepDone = (user: string): Promise<void> =>
  changeStep(user, { done: true }).catch(() => {});

async function changeStep(user: string, change: Partial<AccountTypeStep>): Promise<void> {
  const step = (await readAccountTypeStep(user)) ?? DEFAULT;
  await keyValueStore.set(accountTypeStepStorageKey(user), JSON.stringify({ ...step, ...change }));
}
