/*
 * Keeps the permissions an account hands out: agents that may act for it, and the highest fee it
 * grants a builder. An agent is recorded twice, in `account.agents` and in `world.masters`, which
 * leads from the agent's address back to its owner. Both maps must change together, so removal
 * goes through `dropAgent`.
 */
import type { ApproveAgentAction, ApproveBuilderFeeAction } from '@contract/venue';
import { fixed, MILLIONTH } from '../world/decimal';
import type { Account, Agent } from '../world/records';
import type { World } from '../world/world';

const AGENT_LIFETIME_MS = 180 * 86_400_000;
const MOST_AGENTS = 4;

/** Null when it was done, else why not. An agent of the same name is replaced. */
export function approveAgent(
  world: World,
  account: Account,
  { agentAddress: address, agentName }: ApproveAgentAction,
): string | null {
  const master = world.masters.get(address);
  if (world.accounts.has(address) || (master && master !== account.address)) {
    return 'Extra agent already used.';
  }
  // Clears expired agents and the namesake before counting, so a full set of four can still
  // replace one by name. Deleting from a Map while iterating over it is allowed.
  for (const [known, { name, validUntil }] of account.agents) {
    if (name === agentName || validUntil <= world.now) dropAgent(world, account, known);
  }
  if (account.agents.size >= MOST_AGENTS) return 'Too many extra agents.';
  account.agents.set(address, { name: agentName, validUntil: world.now + AGENT_LIFETIME_MS });
  world.masters.set(address, account.address);
  return null;
}

/**
 * Expired agents stay in the map until the next approval, so readers have to filter by time.
 */
export function liveAgents(account: Account, now: number): [string, Agent][] {
  return [...account.agents].filter(([, { validUntil }]) => validUntil > now);
}

export function dropAgents(world: World, account: Account): void {
  for (const address of account.agents.keys()) dropAgent(world, account, address);
}

function dropAgent(world: World, account: Account, address: string): void {
  account.agents.delete(address);
  world.masters.delete(address);
}

/** `0.06%` is 60 tenths of a basis point. */
export function approveBuilderFee(
  account: Account,
  { maxFeeRate, builder }: ApproveBuilderFeeAction,
): string | null {
  // The percent sign is required and a minus sign is not accepted. Digits finer than a tenth of a
  // basis point are cut off by the division: `0.0605%` gives 60.
  const percent = /^(\d+(?:\.\d+)?)%$/.exec(maxFeeRate)?.[1];
  if (percent === undefined) return 'Invalid max fee rate.';
  account.builderFees.set(builder, Number(fixed(percent) / (MILLIONTH * 1_000n)));
  return null;
}
