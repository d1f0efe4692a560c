import { errors } from '@/i18n/en/qel/errors';
import { isOneOf, isText, listOf, recordOf } from '@/lib/checks';
import { parsedJson } from '@/lib/parsedJson';
import { keyValueStore } from '@/platform/keyValueStore';
import type { DexAccount } from '@/venue/account/clearinghouse';
import { marginInUse, type BroughtMargin, type MarginMove } from './marginPlan';

/*
 * What opening orders have brought to a lane, for as long as nobody has looked whether they took it. It
 * stands on the device, a list for each user: the app may end before.
 */

type LaneFigures = Pick<DexAccount, 'accountValue' | 'withdrawable'>;

const keyOf = (wallet: string): string => `vorlo.broughtMargin.v1.${wallet.toLowerCase()}`;

const isBroughtMargin = recordOf<BroughtMargin>({
  dex: isText,
  direction: isOneOf('to_dex', 'from_dex'),
  usdc: Number.isFinite,
  worth: Number.isFinite,
  inUse: Number.isFinite,
});
const isList = listOf(isBroughtMargin);

/** A damaged record counts as none: its margin comes home with the positions beside it. */
export async function readBroughtMargin(wallet: string): Promise<BroughtMargin[]> {
  const record = parsedJson(await keyValueStore.get(keyOf(wallet)));
  return isList(record) ? record : [];
}

/**
 * Has to end before the moves are sent, or nobody would know of them. The caller holds the margin lock.
 * @param lane to which they go, as it is before them
 */
export async function persistBroughtMargin(
  wallet: string,
  lane: LaneFigures,
  moves: readonly MarginMove[],
): Promise<void> {
  try {
    const brought = moves.reduce(
      (all, move) => withMove(all, lane, move),
      await readBroughtMargin(wallet),
    );
    await write(wallet, brought);
  } catch (cause) {
    throw new Error(errors.requestNotSecured, { cause });
  }
}

/** What an order takes home from a dex, an earlier one has not to give back. */
export function withMove(
  all: readonly BroughtMargin[],
  lane: LaneFigures,
  { dex, direction, amount }: MarginMove,
): BroughtMargin[] {
  const others = all.filter((one) => one.dex !== dex);
  const known = all.find((one) => one.dex === dex);
  const moved = Number(amount);
  if (known?.direction === direction) return [...others, { ...known, usdc: known.usdc + moved }];
  const left = (known?.usdc ?? 0) - moved;
  if (known && left >= 0) return [...others, { ...known, usdc: left }];
  const before = { worth: lane.accountValue, inUse: marginInUse(lane) };
  return [...others, { dex, direction, usdc: -left, ...before }];
}

/** So much of it is still to be looked after; 0: nothing. The caller holds the margin lock. */
export async function settleBroughtMargin(
  wallet: string,
  brought: BroughtMargin,
  usdc: number,
): Promise<void> {
  const others = (await readBroughtMargin(wallet)).filter(({ dex }) => dex !== brought.dex);
  await write(wallet, usdc > 0 ? [...others, { ...brought, usdc }] : others);
}

const write = (wallet: string, brought: readonly BroughtMargin[]): Promise<void> =>
  brought.length > 0
    ? keyValueStore.set(keyOf(wallet), JSON.stringify(brought))
    : keyValueStore.remove(keyOf(wallet));
