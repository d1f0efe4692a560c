import type { Doc } from '@contract/notation';
import { afterAll, vi } from 'vitest';
import type { OrderRoad } from '@/execution/posting/orderRoad';
import type { AgentSession } from '@/execution/session/agentSession';
import type { Identity } from '@/execution/session/orderOwner';
import type { VenueSignature } from '@/signing/keys/signature';
import { startSandbox, type Sandbox } from '../../sandbox/start';
import { Trader } from '../../sandbox/trader';
import { TestWorld } from '../world';

/** The build's hosts are fixed when its modules load, so the sandbox has to be there first. */
const loadApp = async () => ({
  ...(await import('@/core/backend/authToken')),
  ...(await import('@/core/overlay/overlay')),
  ...(await import('@/core/intentSession')),
  ...(await import('@/core/cache/queryClient')),
  ...(await import('@/core/cache/queryKeys')),
  ...(await import('@/execution/permission/agentApproval')),
  ...(await import('@/execution/cancelling/cancelAll')),
  ...(await import('@/execution/cancelling/cancelOrder')),
  ...(await import('@/execution/closing/closeAll')),
  ...(await import('@/execution/closing/submitSignedClose')),
  ...(await import('@/execution/intents/pendingIntents')),
  ...(await import('@/execution/session/orderOwner')),
  ...(await import('@/execution/posting/orderRoad')),
  ...(await import('@/execution/posting/venueErrors')),
  ...(await import('@/execution/spot/cancelSpotOrders')),
  ...(await import('@/execution/spot/submitSignedSpotOrder')),
  ...(await import('@/execution/markets/venueMarketList')),
  ...(await import('@/platform/keyValueStore')),
  ...(await import('@/signing/keys/agentKeyScope')),
  ...(await import('@/venue/userAccount')),
});

const MARKET_LIST = 'vorlo.marketList';
const EMAIL = 'ann@example.org';

/** Open until all tests are over: an app goes on booking its orders when its test has ended. */
const sandboxes: Sandbox[] = [];
afterAll(() => Promise.all(sandboxes.map((sandbox) => sandbox.close())));

/**
 * The app without its screens, just started on a new device, and a new world in which somebody wants
 * out. Each test opens its own: an app remembers what it has read, sent and found.
 */
export async function openExitDesk() {
  vi.resetModules();
  const sandbox = await startSandbox({ isTicking: false });
  sandboxes.push(sandbox);
  vi.stubEnv('EXPO_PUBLIC_API_BASE_URL', sandbox.origin);
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET_API', sandbox.origin);
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET_EXPLORER', sandbox.origin);
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET', 'true');
  const app = await loadApp();
  const device = new Map<string, string>();
  let knowsMarkets = true;
  vi.spyOn(app.keyValueStore, 'get').mockImplementation(async (key) =>
    key.startsWith(MARKET_LIST) && !knowsMarkets ? null : (device.get(key) ?? null),
  );
  vi.spyOn(app.keyValueStore, 'set').mockImplementation(
    async (k, text) => void device.set(k, text),
  );
  vi.spyOn(app.keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));
  vi.spyOn(app.keyValueStore, 'keys').mockImplementation(async () => [...device.keys()]);
  const { world } = sandbox;
  const testWorld = new TestWorld(sandbox, EMAIL);

  /** Nobody waits: neither between two questions to the venue, nor for the backend's booking. */
  const road: OrderRoad = { ...app.orderRoad, wait: async () => {} };

  /** A trader with an approved fee and key. */
  async function signIn() {
    const trader = new Trader(sandbox.origin, EMAIL);
    await trader.signIn();
    await trader.approveBuilderFee();
    await trader.approveAgent();
    const login = { email: EMAIL, code: '123456' };
    const { token, user } = await trader.ask('post', '/login/session', login);
    app.setAuthTokenProvider(() => token);
    app.noteNewAuthSessionEpoch();
    await app.setAgentKeyScope({ subject: user.id, wallet: trader.address });
    await app.fetchHyperliquidMarketsNow(app.queryClient);

    const live: { current: Identity } = {
      current: { wallet: trader.address, subject: user.id },
    };
    const session: AgentSession = {
      owner: app.orderOwner(live),
      async ensureAgent(assertStillOwner) {
        if (await app.hasApprovedKey()) return;
        const sign = async (document: object) =>
          (await trader.signDocument(document as Doc)) as VenueSignature;
        await app.approveAgent(sign, assertStillOwner);
      },
    };
    return {
      trader,
      session,
      /** From then on somebody else uses the app. */
      signOut: () => {
        live.current = { wallet: `0x${'ee'.repeat(20)}`, subject: 'somebody else' };
        app.advanceIntentSession();
        app.clearAllPendingIntents();
      },
      /** Nobody has signed out, but for a moment the login service shows no wallet. */
      loseSight: () => {
        const { current } = live;
        live.current = {};
        return () => void (live.current = current);
      },
      setAccount: testWorld.setAccount,
      hold: testWorld.hold,
      cancelElsewhere: testWorld.cancel,
      /** Signed sizes by coin, on all dexes. */
      async positions() {
        const reads = ['', 'xyz'].map((dex) => app.fetchVenuePositionMeta(trader.address, dex));
        const positions = (await Promise.all(reads)).flat();
        return Object.fromEntries(positions.map(({ coin, szi }) => [coin, szi]));
      },
      /** Ids of the orders that the venue has open. */
      openOrders: () =>
        testWorld
          .orders('open')
          .map(({ oid }) => oid)
          .sort(),
    };
  }

  return {
    app,
    world,
    device,
    road,
    signIn,
    setMarket: testWorld.setMarket,
    /** From the cache and the device. */
    forgetMarkets() {
      app.queryClient.clear();
      knowsMarkets = false;
    },
    spoil: testWorld.fail,
    requestsTo: testWorld.requests,
    posts: testWorld.posts,
  };
}

export type ExitDesk = Awaited<ReturnType<typeof openExitDesk>>;
