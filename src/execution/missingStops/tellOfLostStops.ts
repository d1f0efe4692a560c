import { sessionWatch } from '@/core/intentSession';
import { tell } from '@/platform/dialogs';
import { forgetMissingStop, persistMissingStops, type MissingStop } from './missingStops';

/**
 * Tells the user of stops that a position is without, or may be. Should the app end before they have
 * read it, the next start asks the venue, and tells them then. Resolves once it is read.
 */
export async function tellOfLostStops(
  stops: readonly MissingStop[],
  message: Parameters<typeof tell>[0],
): Promise<void> {
  const isSameUser = sessionWatch();
  const kept = persistMissingStops(stops).catch(() => {});
  await tell({ ...message, dismissible: false });
  await kept;
  if (isSameUser()) await Promise.all(stops.map(forgetMissingStop));
}
