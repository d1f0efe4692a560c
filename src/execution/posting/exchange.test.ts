import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { buildCancelAction } from '@/signing/actions/orderActions';

const action = buildCancelAction({ cancels: [{ assetIndex: 0, oid: 7 }] });
const signature = { r: '0x1', s: '0x2', v: 27 } as const;

const fetch = vi.fn<typeof globalThis.fetch>();
beforeEach(() => {
  vi.resetModules();
  vi.stubGlobal('fetch', fetch.mockReset());
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

async function loadExchange({ mayExecute = true } = {}) {
  vi.stubEnv('EXPO_PUBLIC_HL_TESTNET', mayExecute ? 'true' : '');
  const [{ postExchange }, errors] = await Promise.all([
    import('./exchange'),
    import('./venueErrors'),
  ]);
  return { postExchange, ...errors };
}

test('what is posted is what was signed, with order ids as plain numbers', async () => {
  const { postExchange } = await loadExchange();
  fetch.mockImplementation(async () => Response.json({ status: 'ok' }));
  await postExchange(action, 5, signature);
  await postExchange(action, 5, signature, 0);
  const signed =
    '{"action":{"type":"cancel","cancels":[{"a":0,"o":7}]},"nonce":5,"signature":{"r":"0x1","s":"0x2","v":27}';
  expect(fetch.mock.calls.map(([, init]) => init?.body)).toEqual([
    `${signed}}`,
    `${signed},"expiresAfter":0}`,
  ]);
});

test('a build that may not execute, and an order id that JSON would change, send nothing', async () => {
  const readOnly = await loadExchange({ mayExecute: false });
  await expect(readOnly.postExchange(action, 5, signature)).rejects.toThrow('HL_TESTNET');
  vi.resetModules();
  const { postExchange, isVenueResponseLoss } = await loadExchange();
  const tooLarge = buildCancelAction({ cancels: [{ assetIndex: 0, oid: 2 ** 53 }] });
  const failure = await postExchange(tooLarge, 5, signature).catch((error: unknown) => error);
  expect(failure).toMatchObject({ message: 'Order id exceeds the JSON-safe range.' });
  expect(isVenueResponseLoss(failure)).toBe(false);
  expect(fetch).not.toHaveBeenCalled();
});

const refusal = '{"status":"err","response":"Insufficient margin"}';

test('a refusal is an answer, also with status 400', async () => {
  const { postExchange } = await loadExchange();
  fetch.mockResolvedValue(new Response(refusal, { status: 400 }));
  expect(await postExchange(action, 5, signature)).toEqual(JSON.parse(refusal));
});

test.each([
  [502, refusal],
  [200, '<html></html>'],
  [200, '{"state":"ok"}'],
  [200, ''],
])('an answer %i "%s" proves nothing', async (status, body) => {
  const { postExchange, isVenueResponseLoss } = await loadExchange();
  fetch.mockResolvedValue(new Response(body, { status }));
  const failure = await postExchange(action, 5, signature).catch((error: unknown) => error);
  expect(failure).toMatchObject({ name: 'VenueBadResponseError', httpStatus: status });
  expect((failure as Error).message).toContain(`(HTTP ${status})`);
  expect(isVenueResponseLoss(failure)).toBe(true);
});

const brokenBody = () =>
  new Response(new ReadableStream({ start: (stream) => stream.error(new TypeError('reset')) }));

test.each<[string, () => Promise<Response>]>([
  ['a broken network', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a connection that ends amid the answer', async () => brokenBody()],
  ['silence', () => new Promise(() => {})],
])('after %s the order may have gone through, and is not sent again', async (_, answer) => {
  vi.useFakeTimers();
  const { postExchange, isVenueResponseLoss } = await loadExchange();
  fetch.mockImplementation(answer);
  const outcome = postExchange(action, 5, signature).catch((error: unknown) => error);
  await vi.advanceTimersByTimeAsync(15_000);
  const failure = await outcome;
  expect(failure).toMatchObject({ name: 'VenueTimeoutError' });
  expect((failure as Error).message).toContain('may still have gone through');
  expect(isVenueResponseLoss(failure)).toBe(true);
  expect(fetch).toHaveBeenCalledTimes(1);
});
