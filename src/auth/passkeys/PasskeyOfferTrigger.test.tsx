import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-react';
import { useStore } from 'zustand';
import { answerDialog, ask, dialogStore } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { until } from '@/ui/testStage';
import { fetchUserFillsHistory } from '@/venue/userAccount';
import { AuthContext, type AuthContextValue } from '../authContext';
import { setPasskeySurface, type PasskeySurface } from '../identity/passkeySurface';
import { publishAccountFundedView, resetAccountFundedView } from '../profile/accountFunded';
import { resetAccountTradedView } from '../profile/accountTraded';
import { passkeyOfferKey, usePasskeyOffer } from './passkeyOfferStore';
import { PASSKEY_OFFER_OPEN_DELAY_MS, PasskeyOfferTrigger } from './PasskeyOfferTrigger';

/** Who is signed in, and where they are. */
const app = await vi.hoisted(async () => {
  const { createStore } = await import('zustand/vanilla');
  return createStore(() => ({ subject: 'ann', path: '/qhome' }));
});
vi.mock('expo-router', () => ({ usePathname: () => useStore(app, ({ path }) => path) }));
vi.mock('@/ui/frame/pushGuarded', () => ({ pushGuarded: vi.fn(() => true) }));
vi.mock('@/venue/userAccount', () => ({ fetchUserFillsHistory: vi.fn() }));

const FILL = {} as Awaited<ReturnType<typeof fetchUserFillsHistory>>[number];
const WALLET = '0xAb';

function App() {
  const subject = useStore(app, (now) => now.subject);
  const auth = { mode: 'privy', status: 'authenticated', subject, walletAddress: WALLET };
  return (
    <AuthContext value={auth as AuthContextValue}>
      <PasskeyOfferTrigger />
    </AuthContext>
  );
}

const hasPasskey = (has: boolean | null, supported = true) =>
  setPasskeySurface({ supported, hasPasskey: has } as PasskeySurface);
const pass = (ms = 5000) => vi.advanceTimersByTimeAsync(ms);
/** How often the page was opened, and how often the venue was asked for the trades. */
const counts = () => [
  vi.mocked(pushGuarded).mock.calls.length,
  vi.mocked(fetchUserFillsHistory).mock.calls.length,
];

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  vi.mocked(fetchUserFillsHistory).mockResolvedValue([FILL]);
  localStorage.clear();
  usePasskeyOffer.setState({ key: null, status: 'unknown' });
  resetAccountTradedView();
  app.setState({ subject: 'ann', path: '/qhome' });
  hasPasskey(false);
  publishAccountFundedView(12, 'live');
});
afterEach(() => vi.useRealTimers());

test('each user is invited once, and the trades are read once', async () => {
  await render(<App />);
  await until(() => expect(counts()).toEqual([1, 1]));
  expect(pushGuarded).toHaveBeenCalledWith('/qpasskey-offer');
  expect(localStorage.getItem(passkeyOfferKey('ann'))).toBe('1');
  for (const path of ['/qpasskey-offer', '/qassets', '/qhome']) {
    app.setState({ path });
    await pass();
  }
  expect(counts()).toEqual([1, 1]);

  app.setState({ subject: 'bob' });
  await until(() => expect(counts()).toEqual([2, 1]));
});

test.each<[string, () => void]>([
  ['has a passkey', () => hasPasskey(true)],
  ['may have a passkey', () => hasPasskey(null)],
  ['has a device without passkeys', () => hasPasskey(false, false)],
  ['has no money', () => publishAccountFundedView(0, 'live')],
  ['may have no money', () => publishAccountFundedView(0, 'unavailable')],
  ['has been asked before', () => localStorage.setItem(passkeyOfferKey('ann'), '1')],
  ['is on another page', () => app.setState({ path: '/qmarkets' })],
  [
    'has a device that cannot be read',
    () => void vi.spyOn(keyValueStore, 'get').mockRejectedValueOnce(new Error('broken')),
  ],
])('who %s is not invited, and costs no read', async (_, arrange) => {
  arrange();
  await render(<App />);
  await pass();
  expect(usePasskeyOffer.getState().key).toBe('ann');
  expect(counts()).toEqual([0, 0]);
});

test('the invitation waits for a question to go, and for the user to stay', async () => {
  await render(<App />);
  await until(() => expect(counts()[1]).toBe(1));
  void ask({ title: 'Move USDC?', buttons: [{ key: 'no', label: 'No' }] });
  await pass();
  expect(counts()[0]).toBe(0);
  answerDialog(dialogStore.getState().open[0]!.id, 'no');
  await pass(PASSKEY_OFFER_OPEN_DELAY_MS - 100);
  app.setState({ path: '/qassets' });
  await pass(PASSKEY_OFFER_OPEN_DELAY_MS - 100);
  expect(counts()[0]).toBe(0);
  expect(localStorage.getItem(passkeyOfferKey('ann'))).toBeNull();
  await until(() => expect(counts()[0]).toBe(1));
});

test('trades that cannot be read are asked for on the next page', async () => {
  vi.mocked(fetchUserFillsHistory).mockRejectedValueOnce(new Error('no network'));
  await render(<App />);
  await until(() => expect(counts()).toEqual([0, 1]));
  await pass();
  expect(counts()).toEqual([0, 1]);
  app.setState({ path: '/qassets' });
  await until(() => expect(counts()).toEqual([1, 2]));
});

test('who has never traded is not invited', async () => {
  vi.mocked(fetchUserFillsHistory).mockResolvedValue([]);
  resetAccountFundedView();
  await render(<App />);
  publishAccountFundedView(12, 'stale');
  await until(() => expect(counts()).toEqual([0, 1]));
  await pass();
  expect(counts()).toEqual([0, 1]);
});
