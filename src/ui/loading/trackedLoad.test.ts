import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { LoadPhaseOptions, QueryRead } from './loadPhase';
import { trackLoad } from './trackedLoad';

beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }));
afterEach(() => void vi.useRealTimers());

const LOADING: QueryRead<string> = { isError: false, isFetching: true };
const IDLE: QueryRead<string> = { isError: false, isFetching: false };
const READY: QueryRead<string> = { ...IDLE, data: 'one' };
const DEAD: QueryRead<string> = { ...IDLE, isError: true, error: new Error('offline') };

/** A screen without React: it draws again whenever it is told to. */
function screenOf(read: QueryRead<string>, options: LoadPhaseOptions<string> = {}) {
  const stuck = vi.fn();
  let drawn = 0;
  const load = trackLoad<string>(() => screen.show(), stuck);
  const screen = {
    stuck,
    state: load.draw(read, options).state,
    drawings: () => drawn,
    show(next = read, nextOptions = options) {
      [read, options] = [next, nextOptions];
      const drawing = load.draw(read, options);
      screen.state = drawing.state;
      drawn++;
      load.shown(drawing);
    },
    leave: load.gone,
  };
  screen.show();
  return screen;
}

const later = (ms: number) => vi.advanceTimersByTimeAsync(ms);

describe('waiting', () => {
  test('a fast answer never shows a skeleton', async () => {
    const screen = screenOf(LOADING);
    await later(249);
    expect(screen.state.phase).toBe('quiet');
    screen.show(READY);
    expect(screen.state.phase).toBe('ready');
    expect(vi.getTimerCount()).toBe(0);
  });

  test('a slow one does, by itself', async () => {
    const screen = screenOf(LOADING);
    await later(250);
    expect(screen.state.phase).toBe('placeholder');
    expect(vi.getTimerCount()).toBe(0);
  });

  test('each new wait has its own full delay', async () => {
    const screen = screenOf(LOADING, { key: 'BTC' });
    await later(300);
    screen.show(LOADING, { key: 'ETH' });
    expect(screen.state.phase).toBe('quiet');
    await later(250);
    expect(screen.state.phase).toBe('placeholder');
    expect(screenOf(LOADING, { delayMs: 0 }).state.phase).toBe('placeholder');
  });
});

describe('failing without data', () => {
  test('rereads silently, then turns stuck, and says so once', async () => {
    const refetch = vi.fn();
    const screen = screenOf({ ...DEAD, refetch });
    await later(250);
    expect(screen.state.phase).toBe('placeholder');
    const sentAt: number[] = [];
    refetch.mockImplementation(() => sentAt.push(Date.now() - 1_000_000));
    await later(11_749);
    expect(screen.state.phase).toBe('placeholder');
    await later(1);
    expect(screen.state).toMatchObject({ phase: 'failed', error: DEAD.error });
    expect(sentAt).toEqual([2_000, 5_000, 10_000]);

    await later(60_000);
    expect(refetch).toHaveBeenCalledTimes(3);
    expect(screen.stuck.mock.calls).toEqual([[expect.objectContaining({ rereadsSent: 3 })]]);
    expect(vi.getTimerCount()).toBe(0);
  });

  test('a reread that falls due while a read runs is left out', async () => {
    const refetch = vi.fn();
    const screen = screenOf({ ...DEAD, refetch });
    screen.show({ ...DEAD, refetch, isFetching: true });
    await later(3_000);
    screen.show({ ...DEAD, refetch });
    await later(1_000);
    expect(refetch).not.toHaveBeenCalled();
    await later(1_000);
    expect(refetch).toHaveBeenCalledTimes(1);
  });

  test('a source that reads again by itself gets no rereads', async () => {
    const refetch = vi.fn();
    const screen = screenOf({ ...DEAD, refetch }, { selfRereads: true });
    await later(12_000);
    expect(screen.state.phase).toBe('failed');
    expect(refetch).not.toHaveBeenCalled();
  });

  test('after a long sleep of the app one reread goes out, not three', async () => {
    const refetch = vi.fn();
    screenOf({ ...DEAD, refetch });
    vi.setSystemTime(1_000_000 + 11_000);
    await later(2_000);
    expect(refetch).toHaveBeenCalledTimes(1);
  });

  test('data ends it', async () => {
    const screen = screenOf(DEAD);
    await later(12_000);
    screen.show(READY);
    expect(screen.state).toMatchObject({ phase: 'ready', error: undefined });
  });
});

describe('with data', () => {
  const isEmpty = (data: string) => data === '';
  test.each([
    ['an error dims it', { ...READY, isError: true, error: 'x' }, 'stale', 'one'],
    ['a new read', { ...READY, isFetching: true }, 'refreshing', 'one'],
    ['nothing in it', { ...READY, data: '' }, 'empty', ''],
    ['an error outranks emptiness', { ...READY, data: '', isError: true }, 'stale', ''],
    ['gone while reading again', LOADING, 'refreshing', 'one'],
    ['gone for good', IDLE, 'stale', 'one'],
  ] as const)('%s', (_, read, phase, data) => {
    const screen = screenOf(READY, { key: 'BTC', isEmpty });
    screen.show(read);
    expect(screen.state).toMatchObject({ phase, data });
  });

  test('another key, or lost data without a key, starts over', () => {
    const keyed = screenOf(READY, { key: 'BTC' });
    keyed.show(LOADING, { key: 'ETH' });
    expect(keyed.state).toMatchObject({ phase: 'quiet', data: undefined, ageMs: null });
    const plain = screenOf(READY);
    plain.show(LOADING);
    expect(plain.state).toMatchObject({ phase: 'quiet', data: undefined });
  });

  test('its age counts from the read, or from when it was first seen', async () => {
    const screen = screenOf(READY);
    await later(500);
    screen.show();
    expect(screen.state.ageMs).toBe(500);
    screen.show({ ...READY, data: 'two' });
    expect(screen.state.ageMs).toBe(0);
    screen.show({ ...READY, dataUpdatedAt: Date.now() - 70 });
    expect(screen.state.ageMs).toBe(70);
  });
});

describe('a retry', () => {
  async function stuckScreen(refetch: () => unknown) {
    const screen = screenOf({ ...DEAD, refetch }, { selfRereads: true });
    await later(12_000);
    return screen;
  }

  test('of a stuck load counts as running for 3 s at least, and runs once', async () => {
    const refetch = vi.fn(() => Promise.reject(new Error('still offline')));
    const screen = await stuckScreen(refetch);
    screen.state.retry();
    screen.state.retry();
    expect(refetch).toHaveBeenCalledTimes(1);
    await later(2_999);
    expect(screen.state).toMatchObject({ phase: 'failed', retrying: true });
    await later(1);
    expect(screen.state).toMatchObject({ phase: 'failed', retrying: false });
    screen.state.retry();
    expect(refetch).toHaveBeenCalledTimes(2);
  });

  test('that throws ends as a failed one', async () => {
    const screen = await stuckScreen(() => {
      throw new Error('no network');
    });
    screen.state.retry();
    expect(screen.state.retrying).toBe(true);
    await later(3_000);
    expect(screen.state.retrying).toBe(false);
  });

  test('whose read never starts is over after its grace', async () => {
    const screen = screenOf({ ...READY, refetch: () => undefined });
    screen.state.retry();
    await later(999);
    expect(screen.state.retrying).toBe(true);
    await later(1);
    expect(screen.state.retrying).toBe(false);
  });

  test('with data lasts as long as its read', () => {
    const refetch = () => undefined;
    const screen = screenOf({ ...READY, refetch });
    screen.state.retry();
    screen.show({ ...READY, refetch, isFetching: true });
    expect(screen.state.retrying).toBe(true);
    screen.show({ ...READY, refetch });
    expect(screen.state.retrying).toBe(false);
  });

  test('without a way to read again does nothing', () => {
    const screen = screenOf(DEAD);
    screen.state.retry();
    expect(screen.state.retrying).toBe(false);
  });
});

test('a screen that is gone holds no timer', () => {
  const screen = screenOf(LOADING);
  expect(vi.getTimerCount()).toBe(1);
  screen.leave();
  expect(vi.getTimerCount()).toBe(0);
});
