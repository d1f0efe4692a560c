import { haptics } from '@/platform/haptics';
import { attempt } from './attempt';

/** A light tick under the finger. Never fails, never waits. */
export const pressTick = (): void => attempt(haptics.tap);
