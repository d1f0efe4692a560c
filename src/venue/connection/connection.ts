import { markLaunchPoint, recordScreenReady, recordVenueThrottled } from '@/core/reports/metrics';
import { appState } from '@/platform/appState';
import { HL_INFO_URL } from '@/settings/hosts';
import { POSTURE } from '@/settings/posture';
import { createVenueConnection } from './createConnection';
import { openWebSocket } from './socket';
import { sureTime } from './time';

/** The app's one connection to the venue. */
export const connection = createVenueConnection({
  accountInfoUrl: POSTURE.infoUrl,
  marketInfoUrl: HL_INFO_URL,
  time: sureTime,
  openSocket: openWebSocket,
  isAppActive: appState.isActive,
  metrics: {
    throttled: recordVenueThrottled,
    pricesShown: () => markLaunchPoint('launch_prices'),
    chartReady: (waitedMs) => recordScreenReady('chart_ready', waitedMs),
  },
});

export const { accountFeedSilentMs, accountUnchangedSince, subscribe } = connection;

export const bumpAccountVersion = connection.accountVersion.bump;
