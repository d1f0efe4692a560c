import { usePathname } from 'expo-router';
import { ThemeProvider } from 'expo-router/react-navigation';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { AuthProvider } from '@/auth/AuthProvider';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { setReportRoute } from '@/core/reports/reports';
import { LeaderTradeProvider } from '@/legacy/entry/LeaderTradeProvider';
import { TicketProvider } from '@/legacy/entry/TicketProvider';
import { onBrowserBack } from '@/platform/browserBack';
import { dismissQuestions } from '@/platform/dialogs';
import { InputRoot } from '@/platform/InputRoot';
import { Blank } from '@/ui/loading/Blank';
import { DialogHost } from '@/ui/notices/DialogHost';
import { Toast } from '@/ui/notices/ToastHost';
import { leaveSheets } from '@/ui/openSheets';
import { useStableCallback } from '@/ui/useStableCallback';
import { AuthErrorBanner } from './banners/AuthErrorBanner';
import { OfflineBanner } from './banners/OfflineBanner';
import { ErrorBoundary } from './crash/ErrorBoundary';
import { registerLauncherSearch } from './launcherSearch';
import { navigationTheme } from './navigationTheme';
import { prepareDevice } from './prepareDevice';
import { RootStack } from './RootStack';
import { useTextSettled } from './textLoading';

/** The frame around every screen. */
export function RootLayout() {
  useEffect(prepareDevice, []);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <InputRoot>
        <ErrorBoundary>
          <ReportRoute />
          <BrowserBack />
          <AppQueryProvider>
            <AuthProvider>
              <StatusBar style="light" />
              <Pages />
            </AuthProvider>
          </AppQueryProvider>
        </ErrorBoundary>
      </InputRoot>
    </SafeAreaProvider>
  );
}

function Pages() {
  if (!useTextSettled()) return <Blank />;
  return (
    <>
      <LauncherSearch />
      <TicketProvider>
        <LeaderTradeProvider>
          <OfflineBanner>
            <AuthErrorBanner>
              <ThemeProvider value={navigationTheme}>
                <RootStack />
              </ThemeProvider>
            </AuthErrorBanner>
          </OfflineBanner>
        </LeaderTradeProvider>
      </TicketProvider>
      <Toast />
      <DialogHost />
    </>
  );
}

/** The phone keeps the texts of these entries, so each language needs them anew. */
function LauncherSearch() {
  const { language } = useTranslation().i18n;
  useEffect(() => void registerLauncherSearch(), [language]);
  return null;
}

/** Error reports name the page that was open. */
function ReportRoute() {
  const pathname = usePathname();
  useEffect(() => setReportRoute(pathname), [pathname]);
  return null;
}

/** A browser's Back button leaves the page, and not what stands above it. That has to go too. */
function BrowserBack() {
  const pathname = usePathname();
  const leave = useStableCallback((path: string) => {
    if (path === pathname) return; // the app itself went back
    leaveSheets();
    dismissQuestions();
  });
  useEffect(() => onBrowserBack(leave), [leave]);
  return null;
}
