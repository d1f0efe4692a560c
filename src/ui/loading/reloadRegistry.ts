import { attempt } from '@/core/attempt';
import { createListeners } from '@/lib/listeners';

/**
 * The stuck loads of one screen or sheet. One of them, the winner, shows the reload control for
 * all, and keeps it for as long as it is stuck: the control does not jump about.
 */
export interface ReloadRegistry {
  nextId(): number;
  /** Told when the winner changes, and only then. */
  subscribe(listener: () => void): () => void;
  winner(): number | null;
  reloadAll(): void;
  /** With a reload the slot is stuck, with null it is not. */
  set(id: number, reload: (() => void) | null): void;
}

export function createReloadRegistry(): ReloadRegistry {
  const stuck = new Map<number, () => void>();
  const { subscribe, tell } = createListeners();
  let lastId = 0;
  let first: number | null = null;

  return {
    nextId: () => ++lastId,
    subscribe,
    winner: () => first,
    reloadAll: () => [...stuck.values()].forEach(attempt),
    set(id, reload) {
      if (reload) stuck.set(id, reload);
      else stuck.delete(id);
      if (first !== null && stuck.has(first)) return;
      const winner = stuck.size > 0 ? Math.min(...stuck.keys()) : null;
      if (winner === first) return;
      first = winner;
      tell();
    },
  };
}
