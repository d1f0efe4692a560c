import { useEffect, useMemo } from 'react';
import { useAuth } from '@/auth/authContext';
import { useNotifications } from '@/notifications/inbox/useNotifications';
import { clock } from '@/platform/clock';
import { unfilledInNews } from '@/positions/sheets/stops/unfilledStops';
import { watchUnfilledStops } from '@/positions/sheets/stops/watchUnfilledStops';
import { useHlUserEvents } from '@/venue/connection/useHlUserEvents';

/** From the venue's stream at once, and from notifications of the time when the app was away. */
export function useUnfilledStops(): void {
  const { walletAddress } = useAuth();
  const { data: news } = useNotifications(walletAddress !== undefined);
  // One watch for each wallet: it remembers what it has heard.
  const stops = useMemo(
    () => (walletAddress ? watchUnfilledStops(walletAddress) : null),
    [walletAddress],
  );
  useHlUserEvents(walletAddress, ({ kind, data }) => {
    if (kind === 'order') stops?.hear(data);
  });
  useEffect(() => {
    const oids = unfilledInNews(news ?? [], clock.now());
    if (oids.length > 0) stops?.lookAt(oids);
  }, [news, stops]);
}
