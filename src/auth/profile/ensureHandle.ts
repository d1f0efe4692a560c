import { api } from '@/core/backend/api';
import { sessionWatch } from '@/core/intentSession';
import { checkHandle, claimHandle } from './handle';
import { randomHandle } from './randomHandle';

const TRIES = 8;

/**
 * Gives a new user a public name. Never fails, and never renames anybody: an account whose
 * profile could not be read keeps what it has.
 */
export async function ensureHandle(): Promise<void> {
  const isSameUser = sessionWatch();
  try {
    const { data, response } = await api.GET('/v1/me');
    const isNameless = data ? !data.profile.handle : response.status === 404;
    if (isNameless && isSameUser()) await assignRandomHandle(isSameUser);
  } catch {
    // The account works without a name; the next sign-in tries again.
  }
}

async function assignRandomHandle(isSameUser: () => boolean): Promise<void> {
  for (let attempt = 0; attempt < TRIES; attempt++) {
    const handle = randomHandle();
    try {
      const { available } = await checkHandle(handle);
      if (!isSameUser()) return;
      if (!available) continue;
      await claimHandle(handle);
      return;
    } catch {
      // Taken in the meantime, or not answered: another name may do.
    }
  }
  if (isSameUser()) await claimHandle(`${randomHandle()}${100 + Math.floor(Math.random() * 900)}`);
}
