import { createStore } from 'zustand/vanilla';
import { clearSure, sureTimeout } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import type { ReadableStore } from '@/venue/live';

export interface Round<Memory, View> {
  memory: Memory;
  /** The same object as long as nothing in it has changed. */
  view: View;
  /** On these dexes the venue has to be asked again. */
  dueDexes: readonly string[];
  /** When time alone changes something; null: never. */
  nextAt: number | null;
}

export type Reconcile<Facts, Memory, View> = (
  memory: Memory,
  facts: Facts,
  now: number,
) => Round<Memory, View>;

/** Asks the venue again about these dexes. */
type Reread = (dexes: readonly string[]) => void;

export interface Reconciler<Facts, Memory, View> {
  view: ReadableStore<View>;
  /** With every drawing. */
  take(facts: Facts, reread: Reread): void;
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
  let latest: { facts: Facts; reread: Reread } | null = null;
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
    if (round.dueDexes.length > 0) latest.reread(round.dueDexes);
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
