/*
 * Lets tests and other outside callers change and inspect the sandbox's world while it runs. Each
 * request is read whole and handed, with a table of calls built once per app, to askCalls; the
 * handlers then work straight on the shared `world`, so whatever reads it next meets the change. A
 * reset or a new fault is also passed on to the open streams. The field checks are constants
 * further down the module, so createControlApp must not be called before the module has finished
 * loading.
 */
import type { Referral } from '@contract/backend';
import type { Addr, Ms } from '@contract/notation';
import type { HttpBindings } from '@hono/node-server';
import { Hono } from 'hono';
import { noteArrival } from '../backend/arrivals';
import { advanceBackend } from '../backend/clockwork';
import { notify } from '../backend/notify';
import type { BackendUser } from '../backend/users';
import { openVenueAccount } from '../login/login';
import { WALLET_APP_IDS } from '../wallets/walletApps';
import type { World } from '../world';
import { askCalls } from './askCalls';
import { Calls } from './calls';
import type { AccountChange, controlPaths, UserChange, Whom } from './controlPaths';
import {
  isAboveZero,
  isAddr,
  isAmount,
  isBalance,
  isDec,
  isEach,
  isFlag,
  isList,
  isRecord,
  isRecordOf,
  isText,
  isUsdc,
  isWhole,
  oneOf,
  optional,
  type BodyCheck,
} from './fields';
import { readIncoming } from './incoming';
import { notFound, Refusal } from './reply';
import type { Streams } from './streams';

export function createControlApp(world: World, streams: Streams) {
  const calls = createControlCalls(streams);
  const app = new Hono<{ Bindings: HttpBindings }>();
  app.all('*', async (c) => {
    const reply = askCalls(world, calls, await readIncoming(c));
    // An answer without JSON goes out as an empty record. The cast to 200 merely satisfies the
    // types; the real status is sent.
    return c.json('json' in reply ? reply.json : {}, reply.status as 200);
  });
  return app;
}

function createControlCalls(streams: Streams): Calls<controlPaths> {
  const calls = new Calls<controlPaths>();

  calls.on('post', '/control/reset', { seed: optional(isWhole) }, ({ world, body }) => {
    world.reset(body.seed);
    // Streams opened before the reset would otherwise stay connected and carry on into the new
    // world.
    streams.closeAll();
    return {};
  });

  calls.on('post', '/control/account', accountFields, ({ world, body, now }) => {
    // checkBody looks only at the names it has checks for, so a misspelt field would pass it
    // unnoticed. This must come before whoIs, which creates whoever is named by e-mail: a refused
    // body leaves nobody behind.
    const unknown = Object.keys(body).find((name) => !Object.hasOwn(accountFields, name));
    if (unknown) throw new Refusal(400, 'INVALID_INPUT', `An account has no "${unknown}" yet.`);
    const { address, user } = whoIs(world, body);
    const { perp, spot, mode, position, dropAgents, dropBuilderFees, earn, ...rest } = body;
    // What remains after the venue's fields and the two names is what the backend keeps of a user.
    const { email: _email, address: _address, ...change } = rest;
    // Refused before the venue is touched: `perp` together with `points` for an unknown address
    // changes neither, while `perp` alone goes through.
    if (!user && Object.keys(change).length > 0) {
      throw new Refusal(400, 'INVALID_INPUT', NOT_SIGNED_IN);
    }
    // All seven keys are present even when the body names none of them, which is why the test
    // below looks at values and not at keys.
    const patch = { perp, spot, mode, position, dropAgents, dropBuilderFees, earn };
    // Whoever has no account at the venue gets none by what the backend alone keeps.
    if (Object.values(patch).some((value) => value !== undefined)) {
      world.venue.setAccount(address, patch, now);
    }
    if (user) changeUser(world, user, change, { address, now });
    return { address };
  });

  calls.on(
    'post',
    '/control/market',
    {
      coin: isText,
      mid: optional((value) => isAboveZero(value) && Number(value) <= HIGHEST_PRICE),
      depth: optional((value) => isAmount(value) && Number(value) <= GREATEST_DEPTH),
      delisted: optional(isFlag),
    },
    ({ world, body: { coin, ...patch }, now }) => {
      if (!world.venue.setMarket(coin, patch, now)) throw notFound(`The market ${coin}`);
      // The backend moves on within the same call, after the market has taken its new figures.
      advanceBackend(world);
      return {};
    },
  );

  calls.on(
    'post',
    '/control/clock',
    { offsetMs: optional(isWhole), twapMinuteMs: optional(isWhole) },
    ({ world, body }) => {
      // Compared with undefined because 0 is a real value that takes the offset back. The offset
      // is set, not added: sending 5000 twice leaves it at 5000.
      if (body.offsetMs !== undefined) world.clockOffsetMs = body.offsetMs;
      if (body.twapMinuteMs !== undefined) world.venue.setTwapMinuteMs(body.twapMinuteMs);
      return {};
    },
  );

  calls.on('post', '/control/flags', isRecord, ({ world, body }) => {
    // Merged one level deep: flags that are not named keep their values, but a nested record is
    // replaced whole.
    world.flags = { ...world.flags, ...body };
    return {};
  });

  calls.on(
    'post',
    '/control/wallet',
    {
      app: optional(oneOf(...WALLET_APP_IDS)),
      next: optional(oneOf('refuse', 'ignore')),
      chainId: optional(isWhole),
      address: optional(isAddr),
      end: optional(oneOf(true)),
    },
    ({ world, body: { app: id, next, chainId, address, end } }) => {
      const app = world.wallets.app(id);
      // Replaces the verdicts still waiting instead of queueing behind them.
      if (next) app.verdicts = [next];
      // Replaced as a pair: sending just `chainId` drops an address that was set earlier.
      if (chainId !== undefined || address) app.shown = { chainId, address };
      // Not awaited, so the caller's answer does not wait for the sessions to end, and a failure
      // is printed instead of returned.
      if (end) app.end().catch((error: unknown) => world.printFault(error));
      return {};
    },
  );

  calls.on(
    'post',
    '/control/fault',
    {
      on: oneOf('backend', 'venue', 'stream', 'login', 'site', 'effect'),
      match: optional((value) => isText(value) || isRecord(value)),
      execute: optional(isFlag),
      reply: optional((value) => isReply(value)),
      times: optional(isWhole),
      delayMs: optional(isWhole),
    },
    ({ world, body }) => {
      const id = world.faults.add(body);
      // Called for every new fault, whatever place it is meant for.
      streams.strike();
      return { id };
    },
  );
  calls.on('delete', '/control/fault/{id}', null, ({ world, path }) => {
    // A text that is no number becomes NaN, which equals no id, and so gives a 404. A fault
    // already used up can still be ended while it holds an answer back.
    if (!world.faults.end(Number(path.id))) throw notFound('This fault');
    return {};
  });

  calls.on('post', '/control/state', whomFields, ({ world, body, now }) => {
    // Naming an e-mail address creates the person here too, so even this read can change the
    // world.
    const { address, user } = whoIs(world, body);
    return { address, user: user && readable(user), venue: world.venue.state(address, now) };
  });

  calls.on('post', '/control/log', { since: optional(isWhole) }, ({ world, body }) => ({
    requests: world.log.since(body.since ?? 0),
    reports: world.log.peekReports(),
  }));

  return calls;
}

function changeUser(
  world: World,
  user: BackendUser,
  { notification, profile, arrival, referral, points }: UserChange,
  { address, now }: { address: Addr; now: Ms },
) {
  if (notification) {
    // The count keeps ids apart within one millisecond, provided the list has grown in between:
    // with 3 notifications at 5000 the id is control-3-5000.
    const id = `control-${user.notifications.length}-${now}`;
    const { tapped: isTapped, ...news } = notification;
    notify(world, user, { id, title: '', body: '', ...news }, now, { isTapped });
  }
  // Just the named fields are overwritten; a null for `withdrawalHoldUntil` is written as well.
  if (profile) Object.assign(user, profile);
  if (points) Object.assign(user.points, points);
  if (referral) {
    // Merged separately, since spreading `referral` alone would replace all rewards: sending only
    // `pending` keeps `available` and `paid`.
    const rewards = { ...user.referral.rewards, ...referral.rewards };
    user.referral = { ...user.referral, ...referral, rewards };
  }
  // Comes last, so that noteArrival meets the user with the profile, points and referral of the
  // same request.
  if (arrival) noteArrival(world, user, { ...arrival, address }, now);
}

const whomFields = { email: optional(isText), address: optional(isAddr) };

/**
 * Also the list of names the account call accepts. `satisfies` makes a field added to
 * AccountChange a type error until it has a check here.
 */
const accountFields = {
  ...whomFields,
  perp: optional(isEach(isBalance)),
  spot: optional(isEach(isBalance)),
  mode: optional(oneOf('default', 'disabled', 'unifiedAccount', 'portfolioMargin')),
  position: optional(
    isRecordOf({
      coin: isText,
      szi: isDec,
      entryPx: isAboveZero,
      leverage: (value) => isWhole(value) && Number(value) > 0,
      isolated: optional(isFlag),
    }),
  ),
  dropAgents: optional(isFlag),
  dropBuilderFees: optional(isFlag),
  arrival: optional(isRecordOf({ amountUsdc: isUsdc, txHash: optional(isText) })),
  notification: optional(
    isRecordOf({
      type: isText,
      data: isRecord,
      title: optional(isText),
      body: optional(isText),
      tapped: optional(oneOf(true)),
    }),
  ),
  points: optional(isRecordOf({ total: optional(isDec), entries: optional(isList) })),
  earn: optional(isRecordOf({ basis: isBalance, value: isBalance })),
  referral: optional(
    isRecordOf({
      referralCode: optional(isText),
      shareUrl: optional(isText),
      codeUnlocked: optional(isFlag),
      unlockVolumeUsd: optional(isBalance),
      lifetimeVolume: optional(isBalance),
      payoutPct: optional(isBalance),
      invitedCount: optional(isWhole),
      fundedCount: optional(isWhole),
      activeTraderCount: optional(isWhole),
      rewards: optional(
        isRecordOf({
          pending: optional(isBalance),
          available: optional(isBalance),
          paid: optional(isBalance),
          currency: optional(isText),
        }),
      ),
      payoutsEnabled: optional(isFlag),
      lastClaim: optional(isRecordOf({ status: isText, createdAt: isText })),
      referredBy: optional(isText),
    } satisfies BodyCheck<Referral>),
  ),
  profile: optional(
    isRecordOf({
      regionRestricted: optional(isFlag),
      withdrawalHoldUntil: optional((value) => value === null || isText(value)),
      handle: optional((value) => typeof value === 'string'),
      xHandle: optional((value) => typeof value === 'string'),
    }),
  ),
} satisfies BodyCheck<AccountChange>;

/** Above these, the figures of a book would no longer be exact. */
const HIGHEST_PRICE = 10_000_000;
/**
 * Both limits are inclusive: a depth of 1000 passes, 1000.5 does not.
 */
const GREATEST_DEPTH = 1000;
const NOT_SIGNED_IN = 'Nobody is known by this address: name the e-mail address.';

const isReply = (value: unknown) =>
  oneOf('close', 'hang', 'stall', 'drop')(value) || isFaultReply(value);
/**
 * The bounds of `status` are those of the Response constructor, which throws outside 200 to 599.
 */
const isFaultReply = isRecordOf({
  status: optional((value) => isWhole(value) && Number(value) >= 200 && Number(value) <= 599),
  headers: optional(isEach(isText)),
  body: () => true,
  patch: optional(isRecord),
});

/** Sets and maps would be written as empty records. */
function readable(user: BackendUser) {
  // Only the top level is converted; a map becomes a list of key and value pairs.
  return Object.fromEntries(
    Object.entries(user).map(([name, value]) => [
      name,
      value instanceof Set || value instanceof Map ? [...value] : value,
    ]),
  );
}

/** Whoever is named by e-mail exists from then on, as after a first login. */
function whoIs(world: World, whom: Whom): { address: Addr; user: BackendUser | null } {
  // The e-mail address wins when both are given.
  if (whom.email) {
    const person = world.logins.person(whom.email);
    openVenueAccount(world, person, world.now());
    const user = world.users.get(person.subject, person.email);
    return { address: user.wallet ?? person.address, user };
  }
  // Wallets are compared letter by letter, so this relies on their being kept in lower case.
  const address = whom.address?.toLowerCase();
  if (!address) throw new Refusal(400, 'INVALID_INPUT', 'Say who: "email" or "address".');
  // An address without a user is no error here: the venue can still be asked or changed for it.
  return { address, user: [...world.users.all()].find(({ wallet }) => wallet === address) ?? null };
}
