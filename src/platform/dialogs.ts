import { createStore, type StoreApi } from 'zustand/vanilla';

export interface DialogButton<Key extends string = string> {
  key: Key;
  label: string;
  kind?: 'plain' | 'cancel' | 'destructive';
}

export interface DialogRequest<Key extends string = string> {
  title: string;
  message?: string;
  /** One to three. */
  buttons: readonly DialogButton<Key>[];
  /**
   * Goes by the back key, Escape or a tap beside it, which count as its "cancel" button. Default:
   * when it has one.
   */
  dismissible?: boolean;
}

export interface OpenDialog extends DialogRequest {
  id: number;
}

interface Dialogs {
  /** In the order in which they were asked for; only the first is drawn. */
  open: readonly OpenDialog[];
}

const store = createStore<Dialogs>(() => ({ open: [] }));
const answers = new Map<number, (key: string | null) => void>();
let lastId = 0;

export const dialogStore: Omit<StoreApi<Dialogs>, 'setState'> = store;

/**
 * The one way to ask the user something (the framework's own alerts do nothing in a browser).
 * Always ends: with the chosen button's key, or with null when the dialog goes without one.
 */
export function ask<Key extends string>(request: DialogRequest<Key>): Promise<Key | null> {
  const id = ++lastId;
  return new Promise((resolve) => {
    answers.set(id, resolve as (key: string | null) => void);
    store.setState(({ open }) => ({ open: [...open, { ...request, id }] }));
  });
}

export async function tell(request: {
  title: string;
  message?: string;
  button: string;
  /** False for what nobody may wipe away unread. */
  dismissible?: boolean;
}): Promise<void> {
  const { button, ...text } = request;
  await ask({ dismissible: true, ...text, buttons: [{ key: 'ok', label: button }] });
}

/** For the host that draws the dialogs. A second answer to the same dialog does nothing. */
export function answerDialog(id: number, key: string | null): void {
  const answer = answers.get(id);
  if (!answer) return;
  answers.delete(id);
  store.setState(({ open }) => ({ open: open.filter((dialog) => dialog.id !== id) }));
  answer(key);
}

/**
 * Without a host nobody can answer: whoever asked goes on with null. What leaves no choice was to
 * be read, and waits for the next host.
 */
export function dismissQuestions(): void {
  for (const { id, buttons } of store.getState().open) {
    if (buttons.length > 1) answerDialog(id, null);
  }
}

/** When the person whom they concern has gone. */
export function dismissAllDialogs(): void {
  for (const { id } of store.getState().open) answerDialog(id, null);
}
