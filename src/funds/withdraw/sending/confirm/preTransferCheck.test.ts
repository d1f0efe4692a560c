import { afterEach, expect, test, vi } from 'vitest';
import { fetchPreTransferCheck } from './preTransferCheck';

const RECEIVER = `0x${'Ab'.repeat(20)}`;
const SENDER = `0x${'Cd'.repeat(20)}`;
const QUOTE = { fee: '0.123456789', isSanctioned: false, userExists: true, userHasSentTx: false };

afterEach(() => vi.unstubAllGlobals());

function answering(body: unknown, status = 200) {
  const fetched = vi.fn(async (_url: unknown, _init?: RequestInit) =>
    Response.json(body, { status }),
  );
  vi.stubGlobal('fetch', fetched);
  return fetched;
}

test('a quote is asked for the receiver, in lower case', async () => {
  const fetched = answering(QUOTE);
  expect(await fetchPreTransferCheck(RECEIVER, SENDER)).toMatchObject({
    ...{ isSanctioned: false, userExists: true, userHasSentTx: false },
    feeUsdc: '0.12345678',
  });
  expect(JSON.parse(String(fetched.mock.calls[0]![1]!.body))).toEqual({
    type: 'preTransferCheck',
    user: RECEIVER.toLowerCase(),
    source: SENDER.toLowerCase(),
  });
});

test.each([
  ['a fee that is a number', { ...QUOTE, fee: 1 }, 200],
  ['a missing flag', { ...QUOTE, userExists: undefined }, 200],
  ['no record', null, 200],
  ['a refusal', QUOTE, 429],
])('%s is no quote', async (_, body, status) => {
  answering(body, status);
  await expect(fetchPreTransferCheck(RECEIVER, SENDER)).rejects.toMatchObject({
    name: 'VenueBadResponseError',
  });
});

test('nothing is asked about what is no address', async () => {
  const fetched = answering(QUOTE);
  await expect(fetchPreTransferCheck('vitalik.eth', SENDER)).rejects.toThrow('not an address');
  expect(fetched).not.toHaveBeenCalled();
});
