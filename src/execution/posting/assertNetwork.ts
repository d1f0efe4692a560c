import { UserError } from '@/i18n/userError';
import type { OrderRoad } from './orderRoad';
import { VenueBadResponseError } from './venueErrors';

/**
 * Throws when the device has no network: what is signed and posted then counts as one that may have
 * gone through. Devices are wrong now and then, so any answer of the venue outweighs their word.
 */
export async function assertNetwork(
  user: string,
  { saysOffline, ask }: Pick<OrderRoad, 'saysOffline' | 'ask'>,
): Promise<void> {
  if (!(await saysOffline())) return;
  await ask({ type: 'clearinghouseState', user }).catch((cause: unknown) => {
    if (cause instanceof VenueBadResponseError) return;
    throw new UserError('terminal.venueUnreachableNothingSent', 'no network: nothing was sent');
  });
}
