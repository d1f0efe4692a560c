import { create } from 'zustand';
import { api } from '@/core/backend/api';
import { registerAuthBoundaryResetter } from '@/core/boundaryResetters';
import { invalidate, queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { PREVIEW } from '@/settings/auth';
import { LEADER_WALLETS } from '../builtIn/leaderWallets';

/** By wallet, in the letters in which it came. Whoever is followed no more may still stand in it. */
export type Followed = Readonly<Record<string, boolean>>;

interface Follows {
  followed: Followed;
  /** Follows the trader, or no more, and tells the backend. */
  toggle: (wallet: string) => void;
  setFollowed: (followed: Followed) => void;
}

const FIRST: Followed = PREVIEW ? { [LEADER_WALLETS.quiet_tide]: true } : {};

/** Whom the signed-in user follows. */
export const useFollows = create<Follows>((update) => ({
  followed: FIRST,
  toggle,
  setFollowed: (followed) => update({ followed }),
}));

export const isFollowing = (followed: Followed, wallet: string): boolean =>
  followed[wallet] === true;

export const followedCount = (followed: Followed): number =>
  Object.values(followed).filter(Boolean).length;

/** Traders of whom the backend is being told. */
const underway = new Set<string>();
/** Aborted when the signed-in person goes, with all that is done in their name. */
let session = new AbortController();

// Not at start: that would bring all this into the first page.
registerAuthBoundaryResetter(() => {
  session.abort();
  session = new AbortController();
  underway.clear();
  useFollows.setState({ followed: FIRST });
});

/** Takes over the backend's list, but for what it is only being told. */
export function hydrateFollows(wallets: readonly string[]): void {
  const { followed, setFollowed } = useFollows.getState();
  setFollowed({
    ...Object.fromEntries(wallets.map((wallet) => [wallet, true])),
    ...Object.fromEntries([...underway].map((wallet) => [wallet, isFollowing(followed, wallet)])),
  });
}

function toggle(wallet: string): void {
  setWish(wallet, !isWished(wallet));
  if (!PREVIEW && !underway.has(wallet)) void tell(wallet, session.signal);
}

const isWished = (wallet: string) => isFollowing(useFollows.getState().followed, wallet);

const setWish = (wallet: string, isFollowed: boolean) =>
  useFollows.setState(({ followed }) => ({ followed: { ...followed, [wallet]: isFollowed } }));

/** One request at a time, until the backend has what the user wished last, or refuses it. */
async function tell(wallet: string, signal: AbortSignal): Promise<void> {
  underway.add(wallet);
  let recorded = !isWished(wallet);
  while (isWished(wallet) !== recorded) {
    const isTaken = await send(wallet, !recorded, signal);
    // A list that was asked for meanwhile may not know of it.
    if (!signal.aborted) await queryClient.cancelQueries({ queryKey: queryKeys.follows });
    if (signal.aborted) return;
    if (isTaken) recorded = !recorded;
    else setWish(wallet, recorded);
  }
  keepInList(wallet, recorded);
  underway.delete(wallet);
  // Without an answer, the backend may have taken it all the same.
  invalidate(queryKeys.follows);
}

async function send(wallet: string, isFollowed: boolean, signal: AbortSignal): Promise<boolean> {
  const request = { params: { path: { wallet } }, signal };
  try {
    const { error } = isFollowed
      ? await api.PUT('/v1/follows/{wallet}', request)
      : await api.DELETE('/v1/follows/{wallet}', request);
    return error === undefined;
  } catch {
    return false;
  }
}

/** What is shown next begins with the list that is kept. */
const keepInList = (wallet: string, isFollowed: boolean) =>
  queryClient.setQueryData<{ wallets: string[] }>(
    queryKeys.follows,
    (kept) =>
      kept && {
        wallets: [...kept.wallets.filter((one) => one !== wallet), ...(isFollowed ? [wallet] : [])],
      },
  );
