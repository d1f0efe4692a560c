import type { LoginAdapter, OnrampTransaction } from '@contract/login';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { LoginContext } from '@/auth/login/loginAdapter';
import { signedInUser } from '@/auth/testing/signedInUser';
import { API_DEADLINE_MS } from '@/core/timers/deadlines';
import { press, stage, until } from '@/ui/testStage';
import { OnrampProbeBody } from './OnrampProbeBody';
import { PROBE_POLL_INTERVAL_MS, PROBE_POLL_LIMIT_MS } from './useProbe';

vi.mock('expo-router', () => ({ useRouter: vi.fn() }));

const SIGNED = { signedUrl: 'https://pay.test/buy?signature=secret', externalTransactionId: 'one' };

const signOnramp = vi.fn<LoginAdapter['signOnramp']>();
const onrampStatus = vi.fn<LoginAdapter['onrampStatus']>();
const login = { ready: true, user: { id: 'user' }, signOnramp, onrampStatus } as unknown;

beforeEach(() => {
  // Frames run by themselves: ten minutes have many.
  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'],
  });
  signOnramp.mockReset().mockResolvedValue(SIGNED);
  onrampStatus.mockReset().mockResolvedValue({ status: 'pending' });
});
afterEach(() => void vi.useRealTimers());

const open = (service = login as LoginAdapter | null) =>
  stage(
    <AuthContext value={signedInUser}>
      <LoginContext value={service}>
        <OnrampProbeBody />
      </LoginContext>
    </AuthContext>,
  );

const button = (name: string) => page.getByRole('button', { name, exact: true });
const says = (text: string | RegExp) => until(() => expect(document.body.innerText).toMatch(text));

test.each([
  ['refuses', () => Promise.reject(new Error('Not for this wallet.')), 0, 'Not for this wallet.'],
  ['does not answer', () => new Promise<never>(() => {}), API_DEADLINE_MS, 'did not answer'],
])('a login service that %s can be asked again', async (_what, answer, afterMs, said) => {
  signOnramp.mockImplementationOnce(answer);
  await open();
  await press(button('Sign'));
  await vi.advanceTimersByTimeAsync(afterMs);
  await says(`name=Error | message=`);
  await says(said);
  // The log tells of it a moment before the button can be pressed again.
  await until(() => expect(button('Sign').element().ariaDisabled).not.toBe('true'));
  await press(button('Sign'));
  await says('https://pay.test/buy');
  expect(document.body.innerText).not.toContain('secret');
});

test('a preview build says that nothing can be signed', async () => {
  await open(null);
  await says('A preview build has no login service');
  expect(button('Sign').element().ariaDisabled).toBe('true');
});

test('a purchase is followed until it has ended, or for ten minutes', async () => {
  const ended: OnrampTransaction = { status: 'completed' };
  await open();
  await press(button('Sign'));
  await says('https://pay.test/buy');
  await press(button('Auto-poll 3 s'));
  await says('status=pending');
  onrampStatus.mockResolvedValueOnce(ended);
  await says('terminal status "completed", stopping');

  onrampStatus.mockReturnValue(new Promise(() => {})); // no failure ends it
  await press(button('Auto-poll 3 s'));
  await vi.advanceTimersByTimeAsync(PROBE_POLL_LIMIT_MS);
  await says('10 min elapsed, stopping');
  onrampStatus.mockClear();
  await vi.advanceTimersByTimeAsync(10 * PROBE_POLL_INTERVAL_MS);
  expect(onrampStatus).not.toHaveBeenCalled();
});

test('what an earlier purchase has come to does not stand with the next', async () => {
  let answer: (status: OnrampTransaction) => void = () => {};
  onrampStatus.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  await open();
  await press(button('Sign'));
  await says('https://pay.test/buy');
  await press(button('Poll status'));
  signOnramp.mockResolvedValueOnce({ ...SIGNED, externalTransactionId: 'two' });
  await press(button('Sign'));
  await says('externalTransactionId=two');
  answer({ status: 'failed' });
  await says('status=failed'); // in the log
  expect(page.getByText('Raw answer').query()).toBeNull();
});
