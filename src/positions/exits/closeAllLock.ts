let holder: string | null = null;

/** For the whole app: a second close of all positions would sell what the first has sold. */
export function tryAcquireCloseAllLock(who: string): boolean {
  if (holder !== null) return false;
  holder = who;
  return true;
}

export function releaseCloseAllLock(who: string): void {
  if (holder === who) holder = null;
}

export const closeAllLockHolder = (): string | null => holder;
