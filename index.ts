// Hot reloading needs the first of these before all others, the app's own modules the second.
import '@expo/metro-runtime';
import './src/core/first';

import { App } from 'expo-router/build/qualified-entry';
import { renderRootComponent } from 'expo-router/build/renderRootComponent';
import { startAuth } from './src/auth/start';
import { startChart } from './src/chart/start';
import { attempt } from './src/core/attempt';
import { startServerState } from './src/core/backend/startServerState';
import { startOverlay } from './src/core/overlay/startOverlay';
import { installErrorReporting } from './src/core/reports/installErrorReporting';
import { startExecution } from './src/execution/start';
import { startFunds } from './src/funds/start';
import { startHistory } from './src/history/start';
import { startI18n } from './src/i18n/start';
import { startMarkets } from './src/markets/start';
import { hydrateWhatsNewSeen } from './src/notifications/releaseNotes/whatsNewSeen';
import { startNotifications } from './src/notifications/start';
import { startOtaWatch } from './src/notifications/updates/updateWatch';
import { startPortfolio } from './src/portfolio/start';
import { settingProblems } from './src/settings/problems';
import { values } from './src/settings/values';
import { startText } from './src/shell/textLoading';
import { startSpot } from './src/spot/start';
import { startTerminal } from './src/terminal/start';
import { startTrade } from './src/trade/start';
import { startVenue } from './src/venue/startVenue';

if (process.env.EXPO_OS === 'web') {
  // The frames of all pages would come later there, and React holds back for up to 300 ms what
  // follows the stand-in of a frame that is still missing.
  require('./src/app/_layout');
  require('./src/app/(qel)/_layout');
  require('./src/app/(tabs)/_layout');
}

if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
  const { enlargeTexts } =
    require('./src/platform/sandboxTexts') as typeof import('./src/platform/sandboxTexts');
  enlargeTexts();
}

for (const problem of settingProblems(values)) console.warn(`[settings] ${problem}`);

void hydrateWhatsNewSeen();
startText(startI18n());
startServerState();
startOverlay();
startVenue();
startExecution({
  askToNotifyAfterFirstOrder: () =>
    attempt(async () => {
      const { askToNotifyAfterFirstOrder } = await import('./src/notifications/pushes/pushAsks');
      askToNotifyAfterFirstOrder();
    }),
  // Loaded with the first session: the sign-in page does without it.
  async hydratePendingWithdrawal(wallet) {
    const { hydratePendingWithdrawal } =
      await import('./src/funds/withdraw/sending/submission/withdrawals');
    await hydratePendingWithdrawal(wallet);
  },
  watchStopsLeftOpen: (wallet) =>
    attempt(async () => {
      const { watchStopsLeftOpen } = await import('./src/positions/sheets/stops/watchMissingStop');
      await watchStopsLeftOpen(wallet);
    }),
});
startMarkets();
startPortfolio();
startHistory();
startFunds();
startChart();
startSpot();
startTrade();
startTerminal();
startNotifications();
startOtaWatch();
startAuth();
installErrorReporting();

renderRootComponent(App);
