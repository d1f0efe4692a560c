import { vi } from 'vitest';
import { createUserAccount, type UserAccountNeeds } from '../createUserAccount';
import { QUIET_ACCOUNT } from './accountAnswers';
import { createFakeVenue } from './fakeVenue';

type Request = Record<string, unknown>;
type Answers = Record<string, unknown>;

/**
 * A user's account at a venue without a network. `answers` holds an answer for each type of
 * request, or a function that gives it; a test changes them as it goes.
 */
export function openFakeAccount(
  changes: Answers = {},
  needs: Omit<UserAccountNeeds, 'connection'> = {},
) {
  const answers: Answers = { ...QUIET_ACCOUNT, ...changes };
  const venue = createFakeVenue({
    answer(request) {
      const answer = answers[String(request.type)];
      return typeof answer === 'function'
        ? (answer as (request: Request) => unknown)(request)
        : answer;
    },
  });
  vi.stubGlobal('fetch', vi.fn(venue.fetch));
  return Object.assign(venue, {
    answers,
    account: createUserAccount({ ...needs, connection: venue.connection }),
    /** How often this has been asked. */
    asks: (type: string) => venue.asked.filter((request) => request.type === type).length,
  });
}

export const failing =
  (status = 500) =>
  () =>
    new Response(null, { status });

/** An answer that comes when the test says so. */
export function lateAnswer() {
  let give!: (answer: unknown) => void;
  const answer = new Promise((resolve) => {
    give = resolve;
  });
  return { answer: () => answer, give };
}
