import type { MarginMode } from '@contract/venue';
import { isText } from '@/lib/checks';

/**
 * From the venue's word, null where there is none. It adds kinds of isolated margin; only "cross" stands
 * for margin that is shared.
 */
export function marginModeOf(type: unknown): MarginMode | null {
  if (!isText(type)) return null;
  return type === 'cross' ? type : 'isolated';
}
