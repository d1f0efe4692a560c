import { attempt } from '@/core/attempt';
import { haptics } from '@/platform/haptics';

/** A light tick under the finger. Never fails, never waits. */
export const pressTick = (): void => attempt(haptics.tap);
