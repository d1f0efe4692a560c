/*
 * Drives the whole welcome screen in a real browser, with only the auth context and the
 * diagnostics replaced by mocks. Tests type and tap as a user would, then check what is shown and
 * what reached the login functions. The mocks are shared by all tests and so are reset before each
 * one. Some tests hold the clock with fake timers, which are taken off again afterwards.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { reportDiag } from '@/core/reports/reports';
import { press, stage, takePictures, until } from '@/ui/testStage';
import { AuthContext, type AuthContextValue } from '../authContext';
import { WelcomeScreen } from './WelcomeScreen';

vi.mock('@/core/reports/reports', () => ({ reportDiag: vi.fn() }));

/**
 * One object for all tests: a test sets how a login function answers before it makes the screen
 * call it. Without that, the function returns undefined and the step counts as a success.
 */
const auth = {
  status: 'unauthenticated',
  mode: 'privy',
  beginEmailLogin: vi.fn(),
  completeEmailLogin: vi.fn(),
  loginWithOAuth: vi.fn(),
};

const field = () => page.getByLabelText('Email address');
const code = () => page.getByLabelText('Verification code');
const button = (name: string) => page.getByRole('button', { name });

const start = () =>
  stage(
    <AuthContext value={auth as unknown as AuthContextValue}>
      <WelcomeScreen />
    </AuthContext>,
  );

/**
 * Goes through the e-mail step for real, so beginEmailLogin has one call by the time this returns.
 */
async function startAtCode() {
  await start();
  await button('Continue with email').click();
  await field().fill(' Anna@X.test');
  await userEvent.keyboard('{Enter}');
  await expect.element(code()).toBeVisible();
}

// Clearing forgets the calls, those of reportDiag included. The login mocks also need a reset, or
// an answer such as a promise that never settles would stay for the next test.
beforeEach(() => {
  vi.clearAllMocks();
  auth.beginEmailLogin.mockReset();
  auth.completeEmailLogin.mockReset();
  auth.loginWithOAuth.mockReset();
});
afterEach(() => vi.useRealTimers());

test('a code is verified once it is whole, and once only', async () => {
  await startAtCode();
  await expect.element(page.getByText('Sent to Anna@X.test')).toBeVisible();
  await takePictures('code');
  // A promise that never settles keeps the verification under way for the rest of the test.
  auth.completeEmailLogin.mockReturnValue(new Promise(() => {}));
  await code().fill('1234');
  expect(auth.completeEmailLogin).not.toHaveBeenCalled();
  // Seven digits among other signs: they are stripped to 1234567 and cut to 123456. The 999999
  // that follows is ignored, because the first code is still in flight.
  await code().fill('12 34-567');
  await code().fill('999999');
  expect(auth.completeEmailLogin.mock.calls).toEqual([['123456']]);
  await expect.element(page.getByLabelText('Verifying…')).toBeVisible();
});

test('two quick taps open the form, and complain of nothing', async () => {
  // With the clock held, both taps fall within the same moment. Only after 1000 ms does the same
  // button submit the empty field and bring the alert.
  vi.useFakeTimers();
  await start();
  await press(button('Continue with email'));
  await press(button('Continue with email'));
  expect(field().query()).not.toBeNull();
  expect(page.getByRole('alert').query()).toBeNull();
  await vi.advanceTimersByTimeAsync(1000);
  await press(button('Continue with email'));
  expect(page.getByRole('alert').query()).toHaveTextContent('Enter a valid email.');
});

test('a refused code leaves empty boxes, and may be typed again', async () => {
  await startAtCode();
  // Rejects the first call only. The line break in the message checks that the reported reason is
  // squeezed into one line.
  auth.completeEmailLogin.mockRejectedValueOnce(new Error('Invalid\n code'));
  await code().fill('123456');
  await expect.element(page.getByText("Couldn't sign in. Try again.")).toBeVisible();
  expect(reportDiag).toHaveBeenCalledExactlyOnceWith('signin_failed', {
    via: 'email',
    reason: 'Invalid code',
  });
  await expect.element(code()).toHaveValue('');
  // The same digits count as new, since a refusal also forgets the last submitted code.
  await code().fill('123456');
  expect(auth.completeEmailLogin).toHaveBeenCalledTimes(2);
});

test('the next code may be asked for after half a minute', async () => {
  vi.useFakeTimers();
  await start();
  await button('Continue with email').click();
  await field().fill('a@b');
  await userEvent.keyboard('{Enter}');
  await until(() => expect(button('Resend code in 30 s').query()).not.toBeNull());
  // Brings the wait from 30 to 0. The second call to beginEmailLogin is the resend, the first came
  // from the form.
  await vi.advanceTimersByTimeAsync(30_000);
  await button('Resend code').click();
  expect(auth.beginEmailLogin).toHaveBeenCalledTimes(2);
});

test('a double tap sends one code, and no address sends none', async () => {
  await start();
  await button('Continue with email').click();
  await field().fill('anna');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText('Enter a valid email.')).toBeVisible();
  let fail!: (error: Error) => void;
  // The promise stays pending until fail is called, so the second Enter arrives while the first
  // request is in flight. The count of one also proves that "anna", without an @, sent nothing.
  auth.beginEmailLogin.mockReturnValue(new Promise((_, reject) => (fail = reject)));
  await field().fill('anna@x.test');
  await userEvent.keyboard('{Enter}{Enter}');
  expect(auth.beginEmailLogin).toHaveBeenCalledOnce();
  fail(new Error('no network'));
  await expect.element(page.getByText('Could not send the code.')).toBeVisible();
});

// A message and how often it is both shown and reported. The last one contains "abort", like a
// cancelled window, but counts as a network failure and must not be swallowed.
test.each([
  ['User closed the window', 0],
  ['invalid_grant', 1],
  ['fetch failed: Software caused connection abort', 1],
])('Google’s “%s” is told %i times', async (message, times) => {
  await start();
  await takePictures('welcome');
  auth.loginWithOAuth.mockRejectedValue(new Error(message));
  await button('Continue with Google').click();
  // The button is enabled again once the attempt is over; counting earlier could pass for 0 too
  // soon.
  await expect.element(button('Continue with Google')).toBeEnabled();
  expect(page.getByRole('alert').elements()).toHaveLength(times);
  expect(reportDiag).toHaveBeenCalledTimes(times);
});

test('where a keyboard leaves no room, the brand stands alone', async () => {
  await page.viewport(360, 360);
  await start();
  // The hidden tagline stays in the page with opacity 0, so its mere presence would prove nothing.
  const isTaglineSeen = () =>
    page.getByText('Your keys. No KYC.').element().checkVisibility({ opacityProperty: true });
  await expect.poll(isTaglineSeen).toBe(true);
  await button('Continue with email').click();
  await expect.poll(isTaglineSeen).toBe(false);
  // The viewport outlasts the test, and a later one would otherwise start at 360 by 360.
  await page.viewport(390, 844);
});
