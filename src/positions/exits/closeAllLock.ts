/** By wallet: whoever closes everything that is open there. */
const holders = new Map<string, string>();

/** For the whole app: a second close of all positions would sell what the first has sold. */
export function tryAcquireCloseAllLock(wallet: string, who: string): boolean {
  if (holders.has(wallet)) return false;
  holders.set(wallet, who);
  return true;
}

export function releaseCloseAllLock(wallet: string, who: string): void {
  if (holders.get(wallet) === who) holders.delete(wallet);
}
