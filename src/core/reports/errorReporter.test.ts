import type { ClientEvent } from '@contract/backend';
import { beforeEach, expect, test } from 'vitest';
import { createErrorReporter, type ErrorReporterOptions } from './errorReporter';

let sent: ClientEvent[];
let now: number;

beforeEach(() => {
  sent = [];
  now = 0;
});

const reporter = (options: Partial<ErrorReporterOptions> = {}) =>
  createErrorReporter({
    send: async ([event]) => void sent.push(event!),
    context: () => ({ platform: 'android', route: '/qsearch', appVersion: '1.2.0', build: null }),
    now: () => now,
    ...options,
  });

test('an error arrives with its stack, its components and where it happened', () => {
  const error = Object.assign(new TypeError('no price'), { stack: 'at a\nat b' });
  void reporter().sendError('render', error, { fatal: true, componentStack: '\n in Row\n' });
  expect(sent).toEqual([
    {
      kind: 'render',
      fatal: true,
      message: 'TypeError: no price',
      stack: 'at a\nat b\n-- components --\nin Row',
      route: '/qsearch',
      platform: 'android',
      appVersion: '1.2.0',
      build: '',
      updateId: '',
      at: 0,
    },
  ]);
});

test.each([
  ['a text', 'a text'],
  [undefined, 'Thrown: undefined'],
  [{}, 'Error'],
  [{ name: 'VenueError', message: 'VenueError: held' }, 'VenueError: held'],
  [
    {
      get name() {
        throw new Error('a trap');
      },
    },
    'Unreadable error',
  ],
])('whatever was thrown is told: %#', (thrown, message) => {
  void reporter().sendError('global', thrown);
  expect(sent).toMatchObject([{ message }]);
});

test('errors are capped: three of a kind, fifteen in all, and five more that are fatal', () => {
  const { sendError } = reporter();
  for (let i = 0; i < 4; i++) void sendError('global', 'the same', { fatal: i % 2 === 0 });
  expect(sent).toHaveLength(3);
  for (let i = 0; i < 20; i++) void sendError('promise', `error ${i}`);
  expect(sent).toHaveLength(15);
  for (let i = 0; i < 10; i++) void sendError('global', `fatal ${i}`, { fatal: true });
  expect(sent).toHaveLength(20);
});

test('diagnostics are capped by name and minute, and 30 in all', () => {
  const { sendDiag } = reporter();
  sendDiag('Chart-Stuck', {});
  for (let i = 0; i < 6; i++) sendDiag('chart_stuck', { coin: 'BTC', size: 5n });
  expect(sent).toHaveLength(5);
  expect(sent[0]).toMatchObject({ kind: 'diag', detail: '{"coin":"BTC","size":"5"}' });
  now = 60_000;
  sendDiag('chart_stuck', {});
  expect(sent).toHaveLength(6);
  for (let i = 0; i < 40; i++) sendDiag(`diag_${i}`, {});
  expect(sent).toHaveLength(30);
});

test('off the phone nothing is sent, and no cap is used up', () => {
  let platform = 'web';
  const { sendError } = reporter({ context: () => ({ platform }) });
  for (let i = 0; i < 5; i++) void sendError('global', 'early');
  expect(sent).toHaveLength(0);
  platform = 'android';
  void sendError('global', 'early');
  expect(sent).toHaveLength(1);
});

test('a report that cannot be sent is no error of its own', async () => {
  const failing = reporter({ send: () => Promise.reject(new Error('offline')) });
  await expect(failing.sendError('global', 'x')).resolves.toBeUndefined();
  const throwing = reporter({
    send: () => {
      throw new Error('at once');
    },
  });
  await expect(throwing.sendError('global', 'x')).resolves.toBeUndefined();
});
