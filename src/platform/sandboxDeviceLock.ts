import type { UnlockResult } from './deviceLock.types';
import { ask } from './dialogs';

/** The question that a phone would ask by finger, face or code. */
export async function unlockSandbox(prompt: string): Promise<UnlockResult> {
  const answer = await ask({
    title: 'Device lock',
    message: prompt,
    buttons: [
      { key: 'decline', label: 'Decline', kind: 'cancel' },
      { key: 'unlock', label: 'Unlock' },
    ],
    dismissible: true,
  });
  return answer === 'unlock' ? 'passed' : 'declined';
}
