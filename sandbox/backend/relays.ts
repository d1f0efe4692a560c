/*
 * Prepares typed documents for the wallet to sign and passes the signed actions on to the venue.
 * prepare completes a draft with chain fields and a nonce, keeps it in user.prepared and returns
 * the document; submit looks the action up again by its nonce and the repeated terms, and posts
 * the kept one with the signature. A submit therefore works only after its prepare, and only while
 * the document is among the last ones kept. Agents and fees are read from the venue rather than
 * stored here.
 */
import type { AgentApproval, paths, PreparedDocument } from '@contract/backend';
import type { Addr, Ms, Sig } from '@contract/notation';
import type { Call, Calls } from '../server/calls';
import { isAboveZero, isAddr, isSig, isText, isWhole, oneOf } from '../server/fields';
import { Refusal } from '../server/reply';
import { DOCUMENT_CHAINS, walletDocument } from '../venue/requests/signer';
import { shortestDecimal } from '../venue/world/decimal';
import type { World } from '../world';
import { builderFeeOf } from './switches';
import type { PreparedAction } from './users';
import { postToVenue, readVenue } from './venueClient';

/**
 * The names by which agentOf recognises an agent when no address is asked for, and from which
 * freeAgentName picks.
 */
const AGENT_NAMES = ['vorlo', 'vorlo-2', 'vorlo-3'];
const KEPT_DOCUMENTS = 20;

/** The backend prepares what the wallet signs, and hands the signed action to the venue. */
export function addRelayCalls(calls: Calls<paths>) {
  calls.on('get', '/v1/hyperliquid/builder-fee', null, (call) =>
    builderFeeOf(call.world, call.peekUser()?.wallet ?? null),
  );

  calls.on('get', '/v1/hyperliquid/agent', null, (call) =>
    agentOf(call.world, call.user().wallet, call.incoming.query.get('address')),
  );
  calls.on('post', '/v1/hyperliquid/approve-agent/prepare', { agentAddress: isAddr }, (call) => {
    // Lower case here and in the submit below: submit compares texts exactly, so another spelling
    // of the same address would not match.
    const agentAddress = call.body.agentAddress.toLowerCase();
    const agent = agentOf(call.world, call.wallet(), agentAddress);
    if (agent.status === 'approved') return { alreadyApproved: true, agent };
    const agentName = freeAgentName(call.world, call.wallet());
    return {
      alreadyApproved: false,
      ...prepare(call, { type: 'approveAgent', agentAddress, agentName }),
    };
  });
  calls.on(
    'post',
    '/v1/hyperliquid/approve-agent/submit',
    { agentAddress: isAddr, nonce: isWhole, signature: isSig },
    (call) => {
      const { pastAgents } = call.user();
      const agentAddress = call.body.agentAddress.toLowerCase();
      // A key that was dropped may have signed orders that are still on their way.
      if (pastAgents.has(agentAddress)) {
        throw new Refusal(409, 'AGENT_KEY_REUSED', 'This key was used before.');
      }
      submit(call, { type: 'approveAgent', agentAddress });
      // Marked only after submit has returned. If it throws, for instance because nothing was
      // prepared, the key can still be tried again.
      pastAgents.add(agentAddress);
      return agentOf(call.world, call.wallet(), agentAddress);
    },
  );

  // The fee is in tenths of a basis point, so a thousand of them make one percent: 50 gives 0.05%.
  calls.on('post', '/v1/hyperliquid/approve-builder-fee/prepare', null, (call) => {
    const { address: builder, feeTenthsBps } = call.world.options.builder;
    return prepare(call, {
      type: 'approveBuilderFee',
      maxFeeRate: `${feeTenthsBps / 1000}%`,
      builder,
    });
  });
  calls.on(
    'post',
    '/v1/hyperliquid/approve-builder-fee/submit',
    { nonce: isWhole, signature: isSig },
    (call) => {
      submit(call, { type: 'approveBuilderFee' });
      return {};
    },
  );

  calls.on(
    'post',
    '/v1/hyperliquid/dex-transfer/prepare',
    { dex: isText, amount: isAboveZero, direction: oneOf('to_dex', 'from_dex') },
    (call) => {
      const { dex, direction } = call.body;
      const amount = shortestDecimal(call.body.amount);
      // The direction decides on which side the dex stands. The destination address is the user's
      // own wallet either way, so the money changes its place but not its owner.
      const [sourceDex, destinationDex] = direction === 'to_dex' ? ['', dex] : [dex, ''];
      const { tokens } = readVenue(call.world, { type: 'spotMeta' });
      const prepared = prepare(call, {
        type: 'sendAsset',
        destination: call.wallet(),
        sourceDex,
        destinationDex,
        token: `USDC:${tokens.find(({ index }) => index === 0)?.tokenId}`,
        amount,
        fromSubAccount: '',
      });
      return { ...prepared, amount };
    },
  );

  // Both lanes sign the same kind of action and differ in toPerp alone. As toPerp is among the
  // terms of submit, a document prepared for one lane is not found through the other.
  for (const lane of ['perp', 'spot'] as const) {
    const toPerp = lane === 'perp';
    const path = `/v1/hyperliquid/transfer-to-${lane}` as const;
    calls.on('post', `${path}/prepare`, { amount: isAboveZero }, (call) => {
      const amount = shortestDecimal(call.body.amount);
      // The amount is returned in its shortened form because submit compares it as text: the
      // caller has to repeat it exactly so.
      return { ...prepare(call, { type: 'usdClassTransfer', amount, toPerp }), amount };
    });
    calls.on(
      'post',
      `${path}/submit`,
      { amount: isAboveZero, nonce: isWhole, signature: isSig },
      (call) => {
        const { amount } = call.body;
        submit(call, { type: 'usdClassTransfer', amount, toPerp });
        return { amount };
      },
    );
  }
}

/**
 * A given address is looked for under whatever name it has; without one, the first agent with a
 * name from AGENT_NAMES counts. No wallet means no agents and the status none.
 */
function agentOf({ venue, now }: World, wallet: Addr | null, asked: string | null): AgentApproval {
  const agents = wallet ? venue.agents(wallet, now()) : [];
  const agent = asked
    ? agents.find(({ address }) => address === asked.toLowerCase())
    : agents.find(({ name }) => AGENT_NAMES.includes(name));
  return agent ? { status: 'approved', address: agent.address } : { status: 'none', address: '' };
}

/** A new agent takes the place of an older one only when there is no free name left. */
function freeAgentName({ venue, now }: World, wallet: Addr): string {
  // With vorlo and vorlo-3 taken the answer is vorlo-2; with all three taken it is vorlo.
  const taken = venue.agents(wallet, now()).map(({ name }) => name);
  return AGENT_NAMES.find((name) => !taken.includes(name)) ?? AGENT_NAMES[0]!;
}

/**
 * The condition makes Omit work on each action of the union separately. Applied to the union as a
 * whole, it would keep just the fields that all actions have in common.
 */
type Draft<Action> = Action extends PreparedAction
  ? Omit<Action, 'hyperliquidChain' | 'signatureChainId' | 'nonce'>
  : never;

/**
 * Nonces rise strictly within a user's documents: two prepared at 1000 get 1000 and 1001.
 */
function prepare(call: Call, { type, ...fields }: Draft<PreparedAction>): PreparedDocument {
  const user = call.user();
  // Two documents of one millisecond would share a nonce, and the venue takes each once.
  const nonce = Math.max(call.now, (user.prepared.at(-1)?.nonce ?? 0) + 1);
  const action = {
    type,
    ...DOCUMENT_CHAINS[call.world.options.network],
    ...fields,
    nonce,
  } as PreparedAction;
  // The oldest documents drop out beyond the limit, and submit then refuses them as not prepared.
  user.prepared = [...user.prepared, action].slice(-KEPT_DOCUMENTS);
  return { typedData: walletDocument(action), nonce };
}

/** `terms` are those that the caller repeats: any other than the prepared ones were not signed. */
function submit(call: Call<{ nonce: Ms; signature: Sig }>, terms: Partial<PreparedAction>) {
  const { nonce, signature } = call.body;
  const wanted = Object.entries({ ...terms, nonce });
  const action = call
    .user()
    .prepared.find((known) =>
      wanted.every(([name, value]) => known[name as keyof PreparedAction] === value),
    );
  if (!action) throw new Refusal(400, 'INVALID_INPUT', 'This was not prepared.');
  // What goes out is the kept action, not one rebuilt from the request, so it is the same that the
  // typed data was made from.
  postToVenue(call.world, { action, nonce, signature });
}
