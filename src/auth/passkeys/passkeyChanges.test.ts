import { beforeEach, expect, test, vi } from 'vitest';
import { deviceLock } from '@/platform/deviceLock';
import { passkeyAssertionGate } from '../identity/passkeyGate';
import type { PasskeySurface } from '../identity/passkeySurface';
import { addPasskeyAsOwner, PasskeyInDoubtError, removePasskeyWithRule } from './passkeyChanges';

vi.mock('../identity/passkeyGate', () => ({ passkeyAssertionGate: vi.fn() }));
vi.mock('@/platform/deviceLock', () => ({ deviceLock: { unlock: vi.fn() } }));

const UNTIL = '2027-01-02T12:00:00.000Z';
const REFUSED = new Error('refused');
const OFFLINE = new TypeError('Failed to fetch');
const GATEWAY = Object.assign(new Error('Bad gateway'), { status: 502 });

/** What has happened, in its order. */
let done: string[];
/** What the login service holds. */
let linked: string[];
/** What the backend holds, and whether its answer to a new hold arrives. */
let hold: { until: string | null; answer: 'arrives' | 'is lost' | 'refuses' | 'is late' };
let isPageInFront: boolean;

const surface = (changes: Partial<PasskeySurface> = {}): PasskeySurface => ({
  ...{ supported: true, hasPasskey: linked.length > 0, linkBusy: false },
  credentialIds: [...linked],
  addPasskey: vi.fn(),
  async removePasskey() {
    done.push('removed');
    linked = [];
  },
  readAgain: async () => linked,
  ...changes,
});

beforeEach(() => {
  done = [];
  isPageInFront = true;
  linked = ['a', 'b'];
  hold = { until: null, answer: 'arrives' };
  vi.mocked(passkeyAssertionGate).mockResolvedValue('unavailable');
  vi.mocked(deviceLock.unlock).mockResolvedValue('passed');
  vi.stubGlobal('fetch', async ({ method }: Request) => {
    const headers = { Date: 'Fri, 01 Jan 2027 12:00:00 GMT' };
    if (method === 'POST' && hold.answer === 'is late') return new Response(null, { status: 502 });
    if (method === 'POST' && hold.answer === 'refuses') {
      const error = { code: 'INVALID_INPUT', message: 'No such passkey.', retryable: false };
      return Response.json({ error }, { status: 400 });
    }
    if (method === 'POST') {
      done.push('held');
      hold.until = UNTIL;
    }
    if (method === 'POST' && hold.answer === 'is lost') throw OFFLINE;
    return Response.json({ withdrawalHoldUntil: hold.until }, { headers });
  });
});

const remove = (from: PasskeySurface) =>
  removePasskeyWithRule(
    from,
    async () => true,
    () => isPageInFront,
  );

test('without the proof a hold comes first, and with it there is none', async () => {
  const paid = { removed: true, viaPasskey: false, holdUntil: UNTIL };
  expect(await remove(surface())).toEqual(paid);
  expect(done).toEqual(['held', 'removed']);

  linked = ['c'];
  vi.mocked(passkeyAssertionGate).mockResolvedValue('passed');
  expect(await remove(surface())).toEqual({ removed: true, viaPasskey: true });
  expect(done).toEqual(['held', 'removed', 'removed']);
});

test.each(['passed', 'cancelled'] as const)(
  'a question that is answered on another page removes nothing (%s)',
  async (proof) => {
    vi.mocked(passkeyAssertionGate).mockImplementation(async () => {
      isPageInFront = false;
      return proof;
    });
    expect(await remove(surface())).toEqual({ removed: false, reason: 'cancelled' });
    expect(done).toEqual([]);
  },
);

test('the passkey stays without a hold, also when only the answer to it was lost', async () => {
  hold.answer = 'refuses';
  const kept = { removed: false, reason: 'hold-not-recorded' };
  expect(await remove(surface())).toEqual(kept);
  hold.answer = 'is lost';
  await expect(remove(surface())).rejects.toThrow(PasskeyInDoubtError);
  expect(linked).toEqual(['a', 'b']);
});

test.each<[string, 'passed' | 'cancelled', string[] | null, boolean]>([
  ['both are left', 'passed', ['a', 'b'], true],
  ['the first is gone', 'passed', ['b'], false],
  ['nobody can tell', 'passed', null, false],
  ['both are left, but there is a hold', 'cancelled', ['a', 'b'], false],
])('after a removal that fails, %s', async (_, proof, left, isUnchanged) => {
  vi.mocked(passkeyAssertionGate).mockResolvedValue(proof);
  const failing = surface({
    removePasskey: () => Promise.reject(REFUSED),
    readAgain: async () => left,
  });
  const failure = await remove(failing).catch((error: unknown) => error);
  expect(failure instanceof PasskeyInDoubtError ? failure.cause : failure).toBe(REFUSED);
  expect(failure === REFUSED).toBe(isUnchanged);
});

test('a passkey is added by whoever may withdraw, and counts though its answer was lost', async () => {
  linked = [];
  const addPasskey = vi.fn(async () => {
    linked = ['new'];
    return { linked: false, error: REFUSED } as const;
  });
  vi.mocked(passkeyAssertionGate).mockResolvedValue('unavailable');
  expect(await addPasskeyAsOwner(surface({ addPasskey }), 'Add')).toBe(false);
  vi.mocked(passkeyAssertionGate).mockResolvedValue('none');
  vi.mocked(deviceLock.unlock).mockResolvedValueOnce('declined');
  expect(await addPasskeyAsOwner(surface({ addPasskey }), 'Add')).toBe(false);
  expect(addPasskey).not.toHaveBeenCalled();

  expect(await addPasskeyAsOwner(surface({ addPasskey }), 'Add')).toBe(true);
  addPasskey.mockResolvedValue({ linked: false, error: REFUSED });
  await expect(addPasskeyAsOwner(surface({ addPasskey }), 'Add')).rejects.toBe(REFUSED);
});

test.each([OFFLINE, GATEWAY])(
  'what may still be on its way is in doubt, though one look finds nothing changed (%s)',
  async (error) => {
    hold.answer = 'is late';
    await expect(remove(surface())).rejects.toThrow(PasskeyInDoubtError);
    vi.mocked(passkeyAssertionGate).mockResolvedValue('passed');
    const lost = surface({
      removePasskey: () => Promise.reject(error),
      addPasskey: async () => ({ linked: false, error }),
    });
    await expect(remove(lost)).rejects.toThrow(PasskeyInDoubtError);
    await expect(addPasskeyAsOwner(lost, 'Add')).rejects.toThrow(PasskeyInDoubtError);
  },
);
