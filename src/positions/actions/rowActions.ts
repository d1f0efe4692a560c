import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { currentIntentSessionGeneration } from '@/core/intentSession';

/** What a position's buttons start. It may run on when the sheet that started it has closed. */
export type RowAction = 'tpsl' | 'close';

/** How many runs there are, by action and id. Never 0. */
const running = createStore<{ counts: ReadonlyMap<string, number> }>(() => ({
  counts: new Map(),
}));

// No symbol and no row id holds this character. The next user's buttons wait for nothing of the last.
const keyOf = (action: RowAction, id: string) =>
  `${currentIntentSessionGeneration()}\0${action}\0${id}`;

/**
 * Shows the buttons of a position as busy until the function that it answers is called. The id is
 * the market symbol, or the id of the row.
 */
export function markRowAction(action: RowAction, id: string): () => void {
  const key = keyOf(action, id);
  add(key, 1);
  let isReleased = false;
  return () => {
    if (isReleased) return;
    isReleased = true;
    add(key, -1);
  };
}

function add(key: string, by: 1 | -1): void {
  const counts = new Map(running.getState().counts);
  const count = (counts.get(key) ?? 0) + by;
  if (count > 0) counts.set(key, count);
  else counts.delete(key);
  running.setState({ counts });
}

type Ids = readonly (string | null)[];

const isBusy = (counts: ReadonlyMap<string, number>, action: RowAction, ids: Ids): boolean =>
  ids.some((id) => Boolean(id) && counts.has(keyOf(action, id!)));

export const rowActionBusy = (action: RowAction, ids: Ids): boolean =>
  isBusy(running.getState().counts, action, ids);

export const useRowActionBusy = (action: RowAction, ids: Ids): boolean =>
  useStore(running, ({ counts }) => isBusy(counts, action, ids));
