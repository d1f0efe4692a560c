import type { VenueReadFamily } from '@/core/reports/venueReadFamilies';
import { createAccountVersion, type AccountVersion } from './accountVersion';
import { createFeedHealth, type FeedHealth } from './feedHealth';
import { createInfoReads, type InfoReads } from './infoReads';
import { createLanes, type Lanes } from './lanes';
import { createRequestBudget, type RequestBudget } from './requestBudget';
import { createVenueRoutes, type VenueEndpoints, type VenueRoutes } from './routes';
import type { OpenSocket } from './socket';
import type { VenueTime } from './time';
import { createUserEvents, type UserEvents } from './userEvents';

/** What the connection needs of the device and the app around it. */
export interface VenueSurroundings extends VenueEndpoints {
  time: VenueTime;
  openSocket: OpenSocket;
  isAppActive(): boolean;
  metrics: VenueMetrics;
}

/** What is measured of the venue's part in how the app feels. Nothing of it may fail. */
export interface VenueMetrics {
  /** The venue refused a read for its weight. */
  throttled(family: VenueReadFamily): void;
  pricesShown(): void;
  chartReady(waitedMs: number): void;
}

/** Everything that live objects need to read and follow the venue. They get it handed in. */
export interface VenueConnection
  extends
    Omit<VenueSurroundings, 'openSocket'>,
    Omit<VenueRoutes, 'route'>,
    Omit<RequestBudget, 'venueRequest' | 'venueCopyAllowed' | 'noteVenueCopy'>,
    InfoReads,
    Lanes,
    UserEvents {
  accountVersion: AccountVersion;
  feedHealth: FeedHealth;
}

/** Nothing is opened or sent before something subscribes or reads. */
export function createVenueConnection(surroundings: VenueSurroundings): VenueConnection {
  const { openSocket, ...rest } = surroundings;
  const { time, isAppActive, metrics } = rest;
  const routes = createVenueRoutes(surroundings);
  const budget = createRequestBudget(time);
  const accountVersion = createAccountVersion(time);
  const feedHealth = createFeedHealth(time);
  const { isVenueOut, onVenueBack } = budget;
  const lanes = createLanes({ routes, time, openSocket, isAppActive, isVenueOut, accountVersion });
  onVenueBack(() => lanes.wakeLanes(false));
  return {
    ...rest,
    ...routes,
    ...budget,
    ...createInfoReads({ time, budget, onThrottled: metrics.throttled }),
    ...lanes,
    ...createUserEvents({ time, lanes, accountVersion, feedHealth }),
    accountVersion,
    feedHealth,
  };
}
