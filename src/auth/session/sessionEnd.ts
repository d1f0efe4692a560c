import { inTime } from '@/core/timers/inTime';

/** What the backend shall hear in the name of the session that ends. */
export type SessionEndTask = (endingToken: string | null) => Promise<unknown>;

/** Nobody waits longer than this to be signed out. */
const SESSION_END_MS = 3000;

const tasks = new Set<SessionEndTask>();

/**
 * For what a session leaves behind elsewhere, such as this device's push registration. Called
 * once, at start. By the time that a task sends something, somebody else may be signed in: it
 * has to use the token that it is handed.
 */
export function registerSessionEndTask(task: SessionEndTask): void {
  tasks.add(task);
}

/** Never fails. A task that takes too long goes on alone. */
export async function runSessionEndTasks(endingToken: string | null): Promise<void> {
  const running = Promise.allSettled([...tasks].map(async (task) => task(endingToken)));
  await inTime(running, SESSION_END_MS, () => new Error('late')).catch(() => {});
}
