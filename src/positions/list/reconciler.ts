import { createStore } from 'zustand/vanilla';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import type { ReadableStore } from '@/venue/live';

export interface Round<Memory, View> {
  memory: Memory;
  /** The same object as long as nothing in it has changed. */
  view: View;
  /** The venue has to be asked again. */
  isReadDue: boolean;
  /** When time alone changes something; null: never. */
  nextAt: number | null;
}

export type Reconcile<Facts, Memory, View> = (
  memory: Memory,
  facts: Facts,
  now: number,
) => Round<Memory, View>;

export interface Reconciler<Facts, Memory, View> {
  view: ReadableStore<View>;
  /** With every drawing. `reread` asks the venue again. */
  take(facts: Facts, reread: () => void): void;
  /** Something that the user did, and no list tells of. */
  note(change: (memory: Memory) => Memory): void;
  end(): void;
}

/** So late is every round that time alone brings: it must find its moment passed. */
const LATENESS_MS = 50;

/** Judges lists anew with every change of the facts, and when a moment has come that changes them. */
export function createReconciler<Facts, Memory, View>(
  reconcile: Reconcile<Facts, Memory, View>,
  first: { memory: Memory; view: View },
): Reconciler<Facts, Memory, View> {
  const view = createStore<View>(() => first.view);
  let { memory } = first;
  let latest: { facts: Facts; reread: () => void } | null = null;
  let timer = 0;

  function run() {
    if (!latest) return;
    clearSure(timer);
    const round = reconcile(memory, latest.facts, clock.now());
    memory = round.memory;
    if (round.nextAt !== null) {
      timer = sureTimeout(run, round.nextAt + LATENESS_MS - clock.now());
    }
    view.setState(round.view, true);
    if (round.isReadDue) latest.reread();
  }

  return {
    view,
    take(facts, reread) {
      latest = { facts, reread };
      run();
    },
    note(change) {
      memory = change(memory);
      run();
    },
    end: () => clearSure(timer),
  };
}
