import type { LedgerDelta } from '@contract/venue';
import type { EffectFault, VenueEffect } from '../world/effectFault';
import type { Account, LedgerEntry, LeverageSetting, SpotHolding } from '../world/records';
import type { World } from '../world/world';

/**
 * An action takes effect at once; what can come late, or never, is the sight of it. One action is
 * one effect, however many rows it wrote.
 */
export function holdBackLedger(world: World, account: Account, hash: string): void {
  const written = account.ledger.filter((entry) => entry.row.hash === hash);
  const fault = written.length ? askFault(world, 'ledger') : null;
  if (!fault) return;
  for (const entry of written) {
    entry.visibleFrom = visibleFrom(fault, world.now);
    entry.row = { ...entry.row, delta: without(entry.row.delta, fault.omit ?? []) };
  }
}

export function holdBackSpot(
  world: World,
  account: Account,
  before: Map<number, SpotHolding>,
): void {
  const isChanged = [...account.spot].some(([token, now]) => now !== before.get(token));
  if (!isChanged) return;
  const fault = askFault(world, 'spotBalance');
  const stale = account.staleSpot;
  if (fault) {
    const shown = stale && world.now < stale.until ? stale.shown : before;
    account.staleSpot = { shown, until: visibleFrom(fault, world.now) };
  } else if (stale?.until === Infinity) {
    account.staleSpot = null; // a change that never showed comes to light with the next one
  }
}

export function holdBackLeverage(
  world: World,
  account: Account,
  coin: string,
  before: LeverageSetting,
): void {
  const fault = askFault(world, 'leverage');
  if (fault) {
    account.staleLeverage.set(coin, { shown: before, until: visibleFrom(fault, world.now) });
  } else {
    account.staleLeverage.delete(coin);
  }
}

export function visibleLedger(world: World, account: Account): LedgerEntry[] {
  return account.ledger.filter((entry) => entry.visibleFrom <= world.now);
}

export function visibleSpot(world: World, account: Account): Map<number, SpotHolding> {
  const stale = account.staleSpot;
  return stale && world.now < stale.until ? stale.shown : account.spot;
}

const askFault = (world: World, effect: VenueEffect): EffectFault | null =>
  world.options.effectFault?.(effect) ?? null;

/** When a read may show what happened now. Left-out fields alone delay nothing. */
function visibleFrom(fault: EffectFault, now: number): number {
  return fault.drop ? Infinity : now + (fault.delayMs ?? 0);
}

function without(delta: LedgerDelta, fields: string[]): LedgerDelta {
  return Object.fromEntries(
    Object.entries(delta).filter(([field]) => !fields.includes(field)),
  ) as LedgerDelta;
}
