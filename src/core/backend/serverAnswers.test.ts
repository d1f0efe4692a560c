import { beforeEach, expect, test } from 'vitest';
import { queryClient } from '../cache/queryClient';
import { queryKeys } from '../cache/queryKeys';
import { advanceIntentSession } from '../intentSession';
import { isServerAnswered, readForSession, resetServerAnswerMarkers } from './serverAnswers';

beforeEach(() => {
  queryClient.clear();
  resetServerAnswerMarkers();
});

const read = (during = () => {}) =>
  queryClient.fetchQuery({
    queryKey: queryKeys.positions,
    staleTime: 0,
    queryFn: () =>
      readForSession('positions', async () => {
        during();
        return [];
      }),
  });

test('a list counts as answered only for who was signed in when it was asked for', async () => {
  await read(advanceIntentSession);
  expect(isServerAnswered('positions')).toBe(false);
  await read();
  expect(isServerAnswered('positions')).toBe(true);
  expect(isServerAnswered('orders')).toBe(false);
});

test('an entry that was made anew under the same key has not been answered', async () => {
  await read();
  queryClient.removeQueries({ queryKey: queryKeys.positions });
  queryClient.setQueryData(queryKeys.positions, []);
  expect(isServerAnswered('positions')).toBe(false);
});
