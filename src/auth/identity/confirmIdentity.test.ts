import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { advanceIntentSession } from '@/core/intentSession';
import { deviceLock } from '@/platform/deviceLock';
import { dialogStore, dismissAllDialogs } from '@/platform/dialogs';
import * as passkeys from '@/platform/passkeys';
import { confirmIdentity } from './confirmIdentity';
import { isPasskeyCancelError, setPasskeySurface, type PasskeySurface } from './passkeySurface';

vi.mock('@/platform/deviceLock', () => ({ deviceLock: { unlock: vi.fn() } }));
vi.mock('@/platform/passkeys', () => ({ passkeysSupported: vi.fn(), provePasskey: vi.fn() }));

const DATE = 'Thu, 17 Dec 2026 15:00:00 GMT';
const OWN_ID = 'ab-_';
const owned: PasskeySurface = {
  ...{ supported: true, hasPasskey: true, credentialIds: ['zz', OWN_ID], linkBusy: false },
  ...{ addPasskey: vi.fn(), removePasskey: vi.fn(), readAgain: vi.fn() },
};

const account = (body: unknown) =>
  vi.stubGlobal('fetch', async () => Response.json(body, { headers: { Date: DATE } }));
const told = () => dialogStore.getState().open.map(({ title }) => title);

/** As a device answers; its client data is what the browser or phone has signed. */
const proof = (changes: object = {}, client: object = {}) =>
  vi.mocked(passkeys.provePasskey).mockImplementation(async ({ challenge }) => {
    const data = { type: 'webauthn.get', challenge: `${challenge}=`, ...client };
    const clientDataJSON = Buffer.from(JSON.stringify(data)).toString('base64url');
    return { id: 'ab+/==', response: { clientDataJSON }, ...changes };
  });

beforeEach(() => {
  vi.clearAllMocks();
  account({ withdrawalHoldUntil: null });
  setPasskeySurface(null);
  vi.mocked(deviceLock.unlock).mockReset().mockResolvedValue('passed');
  vi.mocked(passkeys.passkeysSupported).mockReturnValue(true);
  proof();
});
afterEach(() => {
  dismissAllDialogs();
  vi.unstubAllGlobals();
});

test.each([
  ['a hold', { withdrawalHoldUntil: '2026-12-17T15:01:00Z' }, 'Withdrawals paused'],
  ['an unreadable account', {}, 'Could not check your account'],
])('%s comes before every other question', async (_, body, title) => {
  account(body);
  setPasskeySurface(owned);
  expect(await confirmIdentity('Withdraw')).toBe(false);
  expect(told()).toEqual([title]);
  expect(deviceLock.unlock).not.toHaveBeenCalled();
  expect(passkeys.provePasskey).not.toHaveBeenCalled();
});

test.each([
  ['passed', true, []],
  ['declined', false, []],
  ['unavailable', false, ['Withdrawal locked']],
] as const)('without a passkey the device lock decides: %s', async (result, isOwner, titles) => {
  vi.mocked(deviceLock.unlock).mockResolvedValue(result);
  setPasskeySurface({ ...owned, hasPasskey: false, credentialIds: [] });
  expect(await confirmIdentity('Withdraw')).toBe(isOwner);
  expect(deviceLock.unlock).toHaveBeenCalledWith('Withdraw');
  expect(told()).toEqual(titles);
});

test('a passkey takes the place of the device lock, and is asked for anew each time', async () => {
  setPasskeySurface(owned);
  expect(await confirmIdentity('Withdraw')).toBe(true);
  expect(await confirmIdentity('Withdraw')).toBe(true);
  expect(deviceLock.unlock).not.toHaveBeenCalled();
  const challenges = vi.mocked(passkeys.provePasskey).mock.calls.map(([asked]) => asked.challenge);
  expect(new Set(challenges.slice(-2)).size).toBe(2);
  expect(challenges.at(-1)).toHaveLength(43);
});

test.each([
  ['added', { hasPasskey: false, credentialIds: [] }, [OWN_ID], 'passkey'],
  ['taken off', {}, [], 'lock'],
])('a passkey that was %s on another phone counts here, too', async (_, known, now, asked) => {
  setPasskeySurface({ ...owned, ...known, readAgain: async () => now });
  expect(await confirmIdentity('Withdraw')).toBe(true);
  expect(passkeys.provePasskey).toHaveBeenCalledTimes(asked === 'passkey' ? 1 : 0);
  expect(deviceLock.unlock).toHaveBeenCalledTimes(asked === 'lock' ? 1 : 0);
});

const REQUIRED = ['Passkey required'];
test.each<[string, () => unknown, string[]]>([
  ['of somebody else', () => proof({ id: 'other' }), REQUIRED],
  ['without an id', () => proof({ id: '' }), REQUIRED],
  ['for another question', () => proof({}, { challenge: 'AAAA' }), REQUIRED],
  ['of a new passkey', () => proof({}, { type: 'webauthn.create' }), REQUIRED],
  ['that is unreadable', () => proof({ response: { clientDataJSON: '!' } }), REQUIRED],
  [
    'that fails',
    () => vi.mocked(passkeys.provePasskey).mockRejectedValue(new Error('NotAllowed')),
    REQUIRED,
  ],
  [
    'that the user closed',
    () => vi.mocked(passkeys.provePasskey).mockRejectedValue(new Error('UserCancelled')),
    [],
  ],
  [
    'on a device without passkeys',
    () => vi.mocked(passkeys.passkeysSupported).mockReturnValue(false),
    REQUIRED,
  ],
  [
    'while nobody knows whether there is one',
    () => setPasskeySurface({ ...owned, hasPasskey: null, credentialIds: [] }),
    ['Could not check your account'],
  ],
])('a proof %s lets nobody through', async (_, arrange, titles) => {
  setPasskeySurface(owned);
  arrange();
  expect(await confirmIdentity('Withdraw')).toBe(false);
  expect(told()).toEqual(titles);
  expect(deviceLock.unlock).not.toHaveBeenCalled();
});

const signOutAndFail = async () => {
  advanceIntentSession();
  throw new Error('Interrupted');
};
test.each<[string, () => unknown, number]>([
  ['the account is read', () => vi.stubGlobal('fetch', signOutAndFail), 0],
  [
    'the passkeys are read again',
    () => setPasskeySurface({ ...owned, readAgain: () => signOutAndFail().catch(() => null) }),
    0,
  ],
  [
    'the passkey is asked for',
    () => vi.mocked(passkeys.provePasskey).mockImplementation(signOutAndFail),
    1,
  ],
])('whoever signs out while %s is asked and told nothing more', async (_, arrange, questions) => {
  setPasskeySurface(owned);
  arrange();
  expect(await confirmIdentity('Withdraw')).toBe(false);
  expect(told()).toEqual([]);
  expect(passkeys.provePasskey).toHaveBeenCalledTimes(questions);
  expect(deviceLock.unlock).not.toHaveBeenCalled();
});

test.each([
  [new Error('The operation was aborted'), true],
  [{ code: 'USER_DISMISSED' }, true],
  [new Error('no network'), false],
  ['cancelled', false],
])('%o is a closed prompt: %s', (error, isClosed) => {
  expect(isPasskeyCancelError(error)).toBe(isClosed);
});
