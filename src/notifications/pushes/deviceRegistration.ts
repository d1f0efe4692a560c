import { api, createVorloClient, fail, VorloApiError } from '@/core/backend/api';
import { createRetry } from '@/core/backend/retry';
import { fetchWholeWithDeadline } from '@/core/timers/deadlines';
import { inTime } from '@/core/timers/inTime';
import { clock } from '@/platform/clock';
import { PREVIEW } from '@/settings/auth';
import { env } from '@/settings/hosts';
import { pushLocale } from './pushLocale';
import { lastPushToken, peekPushToken } from './pushPermission';
import { needsRegistration, useDeviceRegistrationState } from './registrationState';

const MOST_RETRIES = 3;
const FIRST_PAUSE_MS = 1000;
const REMOVAL_MS = 3000;
/** Leaves the removal itself some of its time. */
const REMOVAL_WAIT_MS = 2000;
const LONGEST_REMOVAL_PAUSE_MS = 300_000;

/** Moves on when somebody signs out: whatever began before belongs to nobody any more. */
let epoch = 0;
let lastRequest = 0;
let inFlight: { key: string; completion: Promise<void> } | null = null;
/** What the backend may still be about to carry out, whoever is signed in by now. */
const onTheirWay = new Set<Promise<unknown>>();

export function forgetDeviceRegistration(): void {
  epoch += 1;
  inFlight = null;
  useDeviceRegistrationState.setState({ subject: null, acked: null, attempt: null });
}

/** Has the backend send this user's pushes to this device, unless it does already. Never fails. */
export async function reconcileDeviceRegistration(
  subject: string,
  readPushToken: () => Promise<string | null>,
): Promise<void> {
  const { getState, setState } = useDeviceRegistrationState;
  if (getState().subject !== subject) setState({ subject });
  const startedIn = epoch;
  const token = await readPushToken();
  if (epoch !== startedIn) return;
  const { attempt, acked } = getState();
  if (!token) {
    const isRunning = inFlight && attempt?.subject === subject && attempt.outcome === 'pending';
    if (!isRunning) setState({ attempt: { subject, token: null, outcome: 'failed' } });
    return;
  }

  const wanted = { subject, token, locale: pushLocale() };
  if (!needsRegistration(acked, wanted, clock.now())) {
    if (attempt?.subject === subject) setState({ attempt: null });
    return;
  }
  const key = JSON.stringify(wanted);
  if (inFlight?.key === key) return inFlight.completion;

  const request = ++lastRequest;
  const isWanted = () => request === lastRequest && epoch === startedIn;
  setState({ attempt: { subject, token, outcome: 'pending' } });
  const own = {
    key,
    completion: registerDevice(token, isWanted).then(
      (locale) => {
        if (!isWanted()) return;
        setState({ acked: { subject, token, locale, ackedAt: clock.now() }, attempt: null });
      },
      () => {
        if (isWanted()) setState({ attempt: { subject, token, outcome: 'failed' } });
      },
    ),
  };
  inFlight = own;
  await own.completion;
  if (inFlight === own) inFlight = null;
}

/** Answers the language that was asked for. */
async function registerDevice(token: string, isWanted: () => boolean): Promise<string | null> {
  for (let retry = 0; ; retry++) {
    const locale = pushLocale();
    try {
      await sendRegistration(token, locale, isWanted);
      return locale;
    } catch (error) {
      const isFinal = error instanceof VorloApiError && !error.retryable;
      if (isFinal || retry === MOST_RETRIES) throw error;
      await new Promise((resolve) => setTimeout(resolve, FIRST_PAUSE_MS * 2 ** retry));
      // Sent now, it would bring one person's news to the phone of the next.
      if (!isWanted()) throw error;
    }
  }
}

/** An older backend refuses a language that it does not know: better in English than not at all. */
async function sendRegistration(token: string, locale: string | null, isWanted: () => boolean) {
  const body = { token, platform: 'android' } as const;
  try {
    await postRegistration(locale ? { ...body, locale } : body);
  } catch (error) {
    const isRefused =
      error instanceof VorloApiError && error.code === 'INVALID_INPUT' && !error.retryable;
    if (!locale || !isRefused || !isWanted()) throw error;
    await postRegistration(body);
  }
}

async function postRegistration(body: { token: string; platform: 'android'; locale?: string }) {
  const call = api.POST('/v1/notifications/device', { body });
  onTheirWay.add(call);
  try {
    const { error } = await call;
    if (error) fail(error);
  } finally {
    onTheirWay.delete(call);
  }
}

/** At a sign-out: nothing more for this user may reach the device. */
export async function removeDevice(endingToken: string | null): Promise<void> {
  if (!endingToken || PREVIEW) return;
  // What was sent before may arrive after the removal, which would then be undone.
  const sent = Promise.allSettled([...onTheirWay]);
  const token = lastPushToken() ?? (await peekPushToken());
  if (!token) return;
  const isSettled = await inTime(sent, REMOVAL_WAIT_MS, () => new Error('late')).then(
    () => true,
    () => false,
  );
  let isRemoved = await sendRemoval(token, endingToken);
  if (!isSettled) {
    await sent;
    isRemoved = await sendRemoval(token, endingToken);
    registerAnew();
  }
  if (!isRemoved) keepRemoving(token, endingToken);
}

/** Until the backend has done or refused it, or the device is somebody's again. */
function keepRemoving(token: string, endingToken: string): void {
  const isTaken = () => useDeviceRegistrationState.getState().subject !== null;
  const retry = createRetry(() => void removeAgain(), { longestMs: LONGEST_REMOVAL_PAUSE_MS });

  async function removeAgain() {
    if (isTaken()) return retry.end();
    const isRemoved = await sendRemoval(token, endingToken);
    if (isTaken()) registerAnew();
    if (isRemoved || isTaken()) retry.end();
    else retry.failed();
  }
  retry.failed();
}

/** A late removal may have taken the device from whoever has signed in meanwhile. */
function registerAnew(): void {
  useDeviceRegistrationState.setState({ acked: null });
  useDeviceRegistrationState.getState().requestReconcile();
}

/**
 * In the name of the session that ends: somebody else may be signed in by now. Answers whether the
 * backend has done or refused it.
 */
async function sendRemoval(token: string, endingToken: string): Promise<boolean> {
  const client = createVorloClient({
    baseUrl: env.apiBaseUrl,
    fetch: (request) => fetchWholeWithDeadline(request, { signal: request.signal }, REMOVAL_MS),
    getAuthToken: () => endingToken,
  });
  return client.DELETE('/v1/notifications/device', { body: { token } }).then(
    // Neither a fault of the backend nor "too many requests" is an answer.
    ({ response: { status } }) => status < 500 && status !== 429,
    () => false,
  );
}
