import { vi } from 'vitest';
import { api } from '../backend/api';

/** Answers what the app reads from the backend, by path: without an answer, with `otherwise`. */
export const answerReads = (answers: Partial<Record<string, unknown>>, otherwise?: unknown) =>
  vi.spyOn(api, 'GET').mockImplementation((async (path: string) => ({
    data: answers[path] ?? otherwise,
    response: new Response(),
  })) as never);
