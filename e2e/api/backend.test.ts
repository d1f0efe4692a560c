import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { startSandbox, type Sandbox } from '../../sandbox/start';

let sandbox: Sandbox;
let core: Awaited<ReturnType<typeof loadCore>>;

/** The client takes its backend from the build, so the sandbox has to be there first. */
async function loadCore() {
  const [api, authToken, deadlines, errorReporter, account] = await Promise.all([
    import('@/core/backend/api'),
    import('@/core/backend/authToken'),
    import('@/core/timers/deadlines'),
    import('@/core/reports/errorReporter'),
    import('@/auth/profile/useDeleteAccount'),
  ]);
  return { ...api, ...authToken, ...deadlines, ...errorReporter, ...account };
}

beforeAll(async () => {
  sandbox = await startSandbox({ isTicking: false });
  vi.stubEnv('EXPO_PUBLIC_API_BASE_URL', sandbox.origin);
  core = await loadCore();
});
afterEach(() => {
  vi.useRealTimers();
  sandbox.world.reset();
  core.setAuthTokenProvider(() => 'mock:ann');
});
afterAll(async () => {
  vi.unstubAllEnvs();
  await sandbox.close();
});

const receivedPaths = () => sandbox.world.log.since(0).map(({ path }) => path);

test('calls go out in the name of whoever is signed in', async () => {
  core.setAuthTokenProvider(() => undefined);
  await expect(core.answerOf(core.api.GET('/v1/me'))).rejects.toMatchObject({
    name: 'VorloApiError',
    code: 'UNAUTHORIZED',
    retryable: false,
  });
  core.setAuthTokenProvider(async () => 'mock:ann');
  expect(await core.answerOf(core.api.GET('/v1/me'))).toMatchObject({ user: { id: 'ann' } });
});

test('the name of a market arrives as one part of the path', async () => {
  const market = core.api.GET('/v1/markets/{symbol}', { params: { path: { symbol: 'xyz:TSLA' } } });
  expect(await core.answerOf(market)).toMatchObject({ symbol: 'xyz:TSLA' });
});

test.each(['', '<html><h1>502 Bad Gateway</h1></html>'])(
  'an account is not deleted when a gateway answers "%s"',
  async (body) => {
    sandbox.world.faults.add({ on: 'backend', execute: false, reply: { status: 502, body } });
    await expect(core.deleteAccount()).rejects.toThrow('Request failed');
  },
);

test.each(['hang', 'stall'] as const)(
  'a backend that answers with a %s ends at the deadline',
  async (reply) => {
    sandbox.world.faults.add({ on: 'backend', reply });
    const hurried = core.createVorloClient({
      baseUrl: sandbox.origin,
      fetch: (request) => core.fetchWholeWithDeadline(request, undefined, 50),
    });
    await expect(hurried.GET('/v1/markets')).rejects.toMatchObject({
      name: 'FetchDeadlineError',
      deadlineMs: 50,
    });
  },
);

test('without the token in time a call fails unsent, while public reads go out at once', async () => {
  core.setAuthTokenProvider(() => new Promise(() => {}));
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  const failure = core.api.GET('/v1/me').catch((error) => error);
  expect(await core.answerOf(core.api.GET('/v1/markets'))).not.toHaveLength(0);
  vi.advanceTimersByTime(10_000);
  expect(await failure).toMatchObject({
    name: 'FetchDeadlineError',
    message: 'auth token: no answer within 10000 ms',
  });
  // On a busy machine a request that the test before has given up may arrive only now.
  expect(new Set(receivedPaths())).toEqual(new Set(['/v1/markets']));
});

test('a reported error arrives without its secrets', async () => {
  const reporter = core.createErrorReporter({
    send: (events) => core.api.POST('/v1/client/errors', { body: { events } }),
    context: () => ({ platform: 'android', route: `/qtrades/${WALLET}` }),
  });
  await reporter.sendError('promise', new Error(`${WALLET} of ${EMAIL} sent ${TOKEN}`));
  const [report] = sandbox.world.log.peekReports();
  expect(report).toMatchObject({
    message: 'Error: 0x… of <email> sent <token>',
    route: '/qtrades/0x…',
  });
  const text = JSON.stringify(report);
  for (const secret of [WALLET, EMAIL, TOKEN]) expect(text).not.toContain(secret);
});

const WALLET = `0x${'5aBc'.repeat(10)}`;
const EMAIL = 'ann.trader@example.org';
const TOKEN = 'eyJhbGciOiJFUzI1NiJ9.eyJzdWIiOiJhbm4ifQ.c2lnbmF0dXJl';
