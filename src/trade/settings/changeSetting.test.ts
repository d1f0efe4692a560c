import { beforeEach, expect, test, vi } from 'vitest';
import type { LeverageChange } from '@/execution/leverage/updateLeverage';
import { withMarginMoved } from '@/execution/margin/marginMoved';
import { VenueTimeoutError, withSignedNonce } from '@/execution/posting/venueErrors';
import { keyValueStore } from '@/platform/keyValueStore';
import { changeSetting } from './changeSetting';

const KEY = 'vorlo.pendingIntent.v1.0xaa.ambiguousSetting.ETH';
const EARLIER = 'of an earlier change';
const NONCE = 1_790_000_000_000;
const device = new Map<string, string>();

const write = vi.spyOn(keyValueStore, 'set');
vi.spyOn(keyValueStore, 'remove').mockImplementation(async (key) => void device.delete(key));
beforeEach(() => {
  device.clear();
  device.set(KEY, EARLIER);
  write.mockReset().mockImplementation(async (key, text) => void device.set(key, text));
});

const change = (update: (change: LeverageChange) => Promise<unknown>) =>
  changeSetting({ user: '0xAA', symbol: 'ETH', attempted: { type: 'cross', value: 20 } }, update);

/** Signs and arms, and then meets this fate. */
const armed =
  (fail?: Error) =>
  async ({ arm }: LeverageChange) => {
    await arm?.(NONCE);
    expect(JSON.parse(device.get(KEY)!)).toMatchObject({ at: NONCE, attempted: { value: 20 } });
    if (fail) throw fail;
  };

test('the record is there for as long as the setting is in doubt', async () => {
  expect(await change(armed())).toEqual({ kind: 'set' });
  expect(device.size).toBe(0);

  const lost = withMarginMoved(withSignedNonce(new VenueTimeoutError(), NONCE), 12.5);
  expect(await change(armed(lost))).toEqual({
    kind: 'unconfirmed',
    movedUsdc: 12.5,
    sentAt: NONCE,
  });
  expect(device.size).toBe(1);

  expect(await change(armed(new Error('Invalid leverage')))).toMatchObject({ kind: 'refused' });
  expect(device.size).toBe(0);
});

test('a change that was refused before it was signed leaves the record of an earlier one', async () => {
  const outcome = await change(() => Promise.reject(new Error('A resting order could fill')));
  expect(outcome).toMatchObject({ kind: 'refused' });
  expect(device.get(KEY)).toBe(EARLIER);
});

test('nothing is sent when the device cannot write it down', async () => {
  write.mockRejectedValue(new Error('disk full'));
  const post = vi.fn();
  const outcome = await change(async ({ arm }) => {
    await arm?.(NONCE);
    post();
  });
  expect(outcome).toEqual({ kind: 'notArmed', movedUsdc: null });
  expect(post).not.toHaveBeenCalled();
  expect(device.get(KEY)).toBe(EARLIER);
});
