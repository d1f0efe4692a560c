import { useFonts } from 'expo-font';
import { usePathname } from 'expo-router';
import { ThemeProvider } from 'expo-router/react-navigation';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { AuthProvider } from '@/auth/AuthProvider';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { setReportRoute } from '@/core/reports/reports';
import { InputRoot } from '@/platform/InputRoot';
import { Blank } from '@/ui/loading/Blank';
import { DialogHost } from '@/ui/notices/DialogHost';
import { Toast } from '@/ui/notices/ToastHost';
import { AuthErrorBanner } from './banners/AuthErrorBanner';
import { OfflineBanner } from './banners/OfflineBanner';
import { ErrorBoundary } from './crash/ErrorBoundary';
import { FONT_FILES } from './fontFiles';
import { navigationTheme } from './navigationTheme';
import { prepareDevice } from './prepareDevice';
import { RootStack } from './RootStack';

/** The frame around every screen. */
export function RootLayout() {
  const [fontsLoaded, fontFailure] = useFonts(FONT_FILES);
  useEffect(prepareDevice, []);

  // Without its fonts the app is plain, not useless.
  if (!fontsLoaded && !fontFailure) return <Blank />;

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <InputRoot>
        <ErrorBoundary>
          <ReportRoute />
          <AppQueryProvider>
            <AuthProvider>
              <StatusBar style="light" />
              <OfflineBanner>
                <AuthErrorBanner>
                  <ThemeProvider value={navigationTheme}>
                    <RootStack />
                  </ThemeProvider>
                </AuthErrorBanner>
              </OfflineBanner>
              <Toast />
              <DialogHost />
            </AuthProvider>
          </AppQueryProvider>
        </ErrorBoundary>
      </InputRoot>
    </SafeAreaProvider>
  );
}

/** Error reports name the page that was open. */
function ReportRoute() {
  const pathname = usePathname();
  useEffect(() => setReportRoute(pathname), [pathname]);
  return null;
}
