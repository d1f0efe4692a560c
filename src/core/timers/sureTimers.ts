import { clock } from '@/platform/clock';
import { createStallWatch } from './timerStalls';

/**
 * Timers that run even when the platform's do not. Some phones hold timers back for seconds;
 * network answers and venue messages still arrive, and each of them pumps this registry, which
 * runs what is late. Whatever runs first, platform or pump, a timer runs once.
 */

/** How far past its time a timer must be before a pump runs it. */
export const PUMP_LATE_MS = 250;
/** Keeps the ids of sure timers apart from the platform's own, which clear functions also get. */
export const GLOBAL_TIMER_ID_BASE = 2 ** 40;

interface SureTimerEntry {
  /** Epoch milliseconds. */
  due: number;
  fn: () => void;
  /** The platform timer armed for it. */
  handle: unknown;
  /** The period of a repeating timer. */
  every?: number;
}

type AnyFunction = (...args: unknown[]) => unknown;

interface PlatformTimers {
  setTimeout: AnyFunction;
  clearTimeout: AnyFunction;
  setInterval: AnyFunction;
  clearInterval: AnyFunction;
  requestAnimationFrame?: AnyFunction;
  cancelAnimationFrame?: AnyFunction;
}

const host = globalThis as unknown as PlatformTimers;

/** In the order of creation. */
const registry = new Map<number, SureTimerEntry>();
let lastId = 0;
/** Never later than the first timer due, so that a pump with nothing to do looks at one number. */
let earliestDue = Infinity;
/** What the global functions were before they were replaced; null until then. */
let platform: PlatformTimers | null = null;

const stallWatch = createStallWatch(() => registry.size);

export const setTimersAppActive = stallWatch.setAppActive;
export const setTimerStallReporter = stallWatch.setReporter;
export const timerStallSnapshot = stallWatch.snapshot;

export function sureTimeout(fn: () => void, delayMs: number): number {
  return add(fn, normalDelay(delayMs));
}

export function sureInterval(fn: () => void, periodMs: number): number {
  const every = Math.max(1, normalDelay(periodMs));
  return add(fn, every, every);
}

export function clearSure(id: number | null | undefined): void {
  const entry = id == null ? undefined : registry.get(id);
  if (!entry) return;
  disarm(entry);
  registry.delete(id!);
}

/** Runs every timer that is late. Called on each network answer and each venue message. */
export function pumpTimers(): void {
  const now = clock.now();
  const lateBy = now - PUMP_LATE_MS;
  if (lateBy < earliestDue) return;

  const late: number[] = [];
  earliestDue = Infinity;
  for (const [id, { due }] of registry) {
    if (due <= lateBy) late.push(id);
    else if (due < earliestDue) earliestDue = due;
  }
  if (late.length === 0) return;

  stallWatch.noteRescue(now, late.length);
  for (const id of late) {
    try {
      run(id);
    } catch (error) {
      // Reaches the global error handler without keeping the other late timers from running.
      platformCall('setTimeout', () => {
        throw error;
      });
    }
  }
}

function add(fn: () => void, delay: number, every?: number): number {
  const id = ++lastId;
  const due = clock.now() + delay;
  registry.set(id, { due, fn, handle: arm(id, delay), every });
  earliestDue = Math.min(earliestDue, due);
  return id;
}

function run(id: number): void {
  const entry = registry.get(id);
  if (!entry) return;
  disarm(entry);
  if (entry.every === undefined) {
    registry.delete(id);
  } else {
    // Armed before the callback: one that throws keeps its interval, one that clears itself ends it.
    entry.due = clock.now() + entry.every;
    entry.handle = arm(id, entry.every);
    earliestDue = Math.min(earliestDue, entry.due);
  }
  entry.fn();
}

function arm(id: number, delay: number): unknown {
  const fire = () => {
    stallWatch.closeEpisode();
    run(id);
  };
  return platformCall('setTimeout', fire, delay);
}

const disarm = ({ handle }: SureTimerEntry) => platformCall('clearTimeout', handle);

/** Browsers refuse these functions on any other object than their own. */
const platformCall = (name: keyof PlatformTimers, ...args: unknown[]): unknown =>
  (platform ?? host)[name]?.call(globalThis, ...args);

const normalDelay = (delay: unknown): number =>
  typeof delay === 'number' && Number.isFinite(delay) && delay > 0 ? delay : 0;

/**
 * Puts sure timers behind the global timer functions, for the app's code and its libraries.
 * Answers whether it did so. In a browser animation frames stay with the browser: timers in
 * their place would run out of step with the screen.
 */
export function installGlobalSureTimers(): boolean {
  if (platform) return false;
  const { setTimeout, clearTimeout, setInterval, clearInterval } = host;
  const { requestAnimationFrame, cancelAnimationFrame } = host;
  const basic = [setTimeout, clearTimeout, setInterval, clearInterval];
  if (basic.some((timer) => typeof timer !== 'function')) return false;
  platform = { setTimeout, clearTimeout, setInterval, clearInterval };

  host.setTimeout = (fn, delay, ...args) =>
    typeof fn === 'function'
      ? GLOBAL_TIMER_ID_BASE + sureTimeout(withArguments(fn as AnyFunction, args), delay as number)
      : platformCall('setTimeout', fn, delay, ...args);
  host.setInterval = (fn, delay, ...args) =>
    typeof fn === 'function'
      ? GLOBAL_TIMER_ID_BASE + sureInterval(withArguments(fn as AnyFunction, args), delay as number)
      : platformCall('setInterval', fn, delay, ...args);
  host.clearTimeout = clearAny('clearTimeout');
  host.clearInterval = clearAny('clearInterval');

  const isBrowser = typeof document !== 'undefined';
  if (!isBrowser && requestAnimationFrame && cancelAnimationFrame) {
    Object.assign(platform, { requestAnimationFrame, cancelAnimationFrame });
    host.requestAnimationFrame = (fn) =>
      typeof fn === 'function'
        ? GLOBAL_TIMER_ID_BASE + sureTimeout(() => fn(clock.monotonic()), 1)
        : platformCall('requestAnimationFrame', fn);
    host.cancelAnimationFrame = clearAny('cancelAnimationFrame');
  }
  return true;
}

const withArguments = (fn: AnyFunction, args: unknown[]): (() => void) =>
  args.length === 0 ? (fn as () => void) : () => void fn(...args);

/** Timers that were set before the installation still clear. */
const clearAny =
  (name: keyof PlatformTimers): AnyFunction =>
  (id) =>
    typeof id === 'number' && id >= GLOBAL_TIMER_ID_BASE
      ? clearSure(id - GLOBAL_TIMER_ID_BASE)
      : platformCall(name, id);

export function uninstallGlobalSureTimersForTest(): void {
  if (platform) Object.assign(host, platform);
  platform = null;
}

export const sureTimerCountForTest = (): number => registry.size;

export function resetSureTimersForTest(): void {
  registry.forEach(disarm);
  registry.clear();
  earliestDue = Infinity;
  stallWatch.reset();
}
