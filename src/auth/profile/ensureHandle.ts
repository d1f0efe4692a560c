import { api, VorloApiError } from '@/core/backend/api';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { sessionWatch } from '@/core/intentSession';
import { checkHandle, claimHandle } from './handle';
import { randomHandle } from './randomHandle';

const TRIES = 8;

/** Two at a time would both find no name, and the second one would rename the person. */
let turn: Promise<unknown> = Promise.resolve();

/**
 * Gives a new user a public name. Never renames anybody: an account whose profile could not be read
 * keeps what it has. Never fails either; answers whether there is nothing left to do.
 */
export function ensureHandle(): Promise<boolean> {
  const isSameUser = sessionWatch();
  const given = turn.then(() => giveHandle(isSameUser)).catch(() => false);
  turn = given;
  return given;
}

async function giveHandle(isSameUser: () => boolean): Promise<boolean> {
  if (!isSameUser()) return true;
  const { data, response } = await api.GET('/v1/me');
  if (!isSameUser()) return true;
  if (data?.profile?.handle) {
    // Given by a claim whose answer was lost.
    invalidate(queryKeys.me);
    return true;
  }
  if (data ? !data.profile : response.status !== 404) return false;
  await claimRandomHandle(isSameUser);
  return true;
}

async function claimRandomHandle(isSameUser: () => boolean): Promise<void> {
  for (let attempt = 0; attempt < TRIES; attempt++) {
    const handle = randomHandle();
    const { available } = await checkHandle(handle);
    if (!isSameUser()) return;
    if (available && (await isClaimed(handle))) return;
  }
  if (isSameUser()) await claimHandle(`${randomHandle()}${100 + Math.floor(Math.random() * 900)}`);
}

/**
 * False when somebody else took it meanwhile. Without an answer, or after a fault of the backend, it
 * may be theirs: another claim would rename them.
 */
const isClaimed = (handle: string): Promise<boolean> =>
  claimHandle(handle).then(
    () => true,
    (error: unknown) => {
      if (error instanceof VorloApiError && !error.retryable) return false;
      throw error;
    },
  );
