import { env } from '@/settings/hosts';
import { fetchWithDeadline } from '../timers/deadlines';

const DEADLINE_MS = 4000;

/** Asks the backend whether it is well: true or false is its answer, a failure is silence. */
export const fetchHealth = async (): Promise<boolean> =>
  (await fetchWithDeadline(`${env.apiBaseUrl}/health`, undefined, DEADLINE_MS)).ok;
