import { WebSocket } from 'ws';
import { createVenueConnection, type VenueConnection } from '@/venue/connection/createConnection';
import { openWebSocket } from '@/venue/connection/socket';
import { sureTime, type VenueTime } from '@/venue/connection/time';

/** The app's own connection, to the venue of this address. */
export function connectVenue(origin: string, time: VenueTime = sureTime): VenueConnection {
  // Node 20 has none of its own.
  Object.assign(globalThis, { WebSocket });
  const infoUrl = `${origin}/info`;
  return createVenueConnection({
    accountInfoUrl: infoUrl,
    marketInfoUrl: infoUrl,
    time,
    openSocket: openWebSocket,
    isAppActive: () => true,
    metrics: { throttled() {}, pricesShown() {}, chartReady() {} },
  });
}
