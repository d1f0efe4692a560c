import { expect, test } from 'vitest';
import {
  answerOf,
  apiPathOf,
  createVorloClient,
  deadlineForApiPath,
  fail,
  isPublicApiRead,
  listOf,
  rowsWith,
} from './api';

test.each([
  ['https://api.vorlo.app/v1/me?x=1#top', '/v1/me'],
  ['https://api.vorlo.app', '/'],
  ['http://127.0.0.1:8080?x=/v1', '/'],
  ['/v1/markets?x=http://other/', '/v1/markets'],
])('the path of %s is %s', (url, path) => {
  expect(apiPathOf(url)).toBe(path);
});

test.each([
  ['/v1/positions/venue%3AETH/stops-signed', 45_000],
  ['/v1/positions/7/more/stops-signed', 15_000],
  ['/v1/hyperliquid/transfer-to-perp/submit', 45_000],
  ['/v1/hyperliquid/transfer-to-spot/submit', 15_000],
  ['/v1/deposit/submit', 45_000],
  ['/v1/orders/submit', 15_000],
])('%s may take %i ms', (path, deadline) => {
  expect(deadlineForApiPath(path)).toBe(deadline);
});

test('only reads of the market catalogue are public', () => {
  expect(isPublicApiRead('get', '/v1/markets/{symbol}')).toBe(true);
  expect(isPublicApiRead('GET', '/v1/markets/{symbol}/data')).toBe(false);
  expect(isPublicApiRead('POST', '/v1/markets')).toBe(false);
});

test('a refusal speaks in the words of the backend, anything else in ours', () => {
  const refusal = { code: 'CONFLICT', message: 'That handle is taken.', retryable: false };
  expect(() => fail({ error: refusal })).toThrow(
    expect.objectContaining({ name: 'VorloApiError', ...refusal }),
  );
  for (const error of [undefined, {}, { error: 'Bad Gateway' }, { message: 'Forbidden' }]) {
    expect(() => fail(error)).toThrow(/^Request failed$/);
  }
});

const deleteAccount = (body: string | null, status: number, headers?: HeadersInit) =>
  createVorloClient({
    baseUrl: 'http://backend',
    fetch: async () => new Response(body, { status, headers }),
  }).DELETE('/v1/account');

test.each([
  ['nothing', null, {}],
  ['a page', '<html>Bad gateway</html>', {}],
  ['a JSON text', '"no"', {}],
  ['a record', '{"error":{"code":"INTERNAL"}}', { error: { code: 'INTERNAL' } }],
])('a failure that brings %s has an error record', async (_, body, error) => {
  const answer = await deleteAccount(body, 502, { 'Content-Length': '0' });
  expect(answer).toMatchObject({ error, response: { status: 502 } });
});

test('the page of a hotel network is no success', async () => {
  await expect(deleteAccount('<html>Log in</html>', 200)).rejects.toThrow(SyntaxError);
});

test.each([
  ['[null]', []],
  ['[null, {"id":1,"stop":null},null]', [{ id: 1, stop: null }]],
  ['{"rows":[{"legs":[1,null , 2]}],"none":null}', { rows: [{ legs: [1, 2] }], none: null }],
  ['{"text":"a, null, b","next":null}', { text: 'a, null, b', next: null }],
])('of %s no list has a row that is null', async (body, data) => {
  const answer = await deleteAccount(body, 200, { Date: 'today' });
  expect(answer.data).toEqual(data);
  expect(answer.response.headers.get('Date')).toBe('today');
});

test('a row without its name hides itself alone', async () => {
  const row = { id: '1', symbol: 'BTC' };
  const data = [{ id: '2' }, { id: '3', symbol: '' }, {}, row] as (typeof row)[];
  expect(await listOf(Promise.resolve({ data }), 'id', 'symbol')).toEqual([row]);
  expect(() => rowsWith({} as [], 'length')).toThrow('Request failed');
});

test('a read needs an answer, also from a call that succeeded', async () => {
  await expect(answerOf(Promise.resolve({ data: undefined }))).rejects.toThrow('Request failed');
  await expect(answerOf(Promise.resolve({ data: [] }))).resolves.toEqual([]);
});
