import Ionicons from '@expo/vector-icons/Ionicons';
import { Redirect } from 'expo-router';
import { Tabs } from 'expo-router/js-tabs';
import { startTransition, useEffect, useState, type ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import type { ColorValue } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { markLaunchPoint } from '@/core/reports/metrics';
import { followFirstPrices } from '@/terminal/shownMarket/firstPrices';
import { markRoom } from '@/ui/textSize';
import { qel, qelFont } from '@/ui/tokens';
import { LostCodeGuard } from './crash/LostCodeGuard';
import { QelTabButton } from './QelTabButton';

/** The signed-in home of the app. */
export function QelTabsLayout() {
  const { t } = useTranslation('qel');
  const signedIn = useIsAuthenticated();
  const [firstTabDrawn, setFirstTabDrawn] = useState(false);

  useEffect(() => {
    if (!signedIn) return;
    markLaunchPoint('launch_tabs');
    followFirstPrices();
    const frame = requestAnimationFrame(() => startTransition(() => setFirstTabDrawn(true)));
    return () => cancelAnimationFrame(frame);
  }, [signedIn]);

  if (!signedIn) return <Redirect href="/welcome" />;

  return (
    <Tabs
      screenOptions={tabOptions}
      screenLayout={({ children }) => <LostCodeGuard>{children}</LostCodeGuard>}
    >
      <Tabs.Screen name="qhome" options={{ title: t('home.tabHome'), tabBarIcon: HomeIcon }} />
      <Tabs.Screen
        name="qmarkets"
        options={{ title: t('home.tabMarkets'), tabBarIcon: MarketsIcon }}
      />
      <Tabs.Screen
        name="qfutures"
        options={{
          title: t('home.tabTrade'),
          tabBarIcon: TradeIcon,
          // Whoever opens the app to trade shall not wait for its largest screen: it is
          // mounted unseen, but only when the first tab is there to be used.
          lazy: !firstTabDrawn,
        }}
      />
      <Tabs.Screen
        name="qassets"
        options={{ title: t('home.tabAssets'), tabBarIcon: AssetsIcon }}
      />
    </Tabs>
  );
}

type Glyph = ComponentProps<typeof Ionicons>['name'];

function QelTabIcon(idle: Glyph, selected: Glyph) {
  function Icon({ focused, color }: { focused: boolean; color: ColorValue }) {
    return <Ionicons name={focused ? selected : idle} size={22} color={color} aria-hidden />;
  }
  Icon.displayName = `QelTabIcon(${idle})`;
  return Icon;
}

const HomeIcon = QelTabIcon('home-outline', 'home');
const MarketsIcon = QelTabIcon('stats-chart-outline', 'stats-chart');
const TradeIcon = QelTabIcon('analytics-outline', 'analytics');
const AssetsIcon = QelTabIcon('wallet-outline', 'wallet');

const tabOptions = {
  headerShown: false,
  freezeOnBlur: true,
  sceneStyle: { backgroundColor: qel.bg },
  tabBarActiveTintColor: qel.text,
  tabBarInactiveTintColor: qel.sub,
  // Four names share the width.
  tabBarAllowFontScaling: false,
  // Other scripts come in fonts of the phone, with taller lines.
  tabBarLabelStyle: { ...markRoom, fontFamily: qelFont.med, fontSize: 10, lineHeight: 12 },
  tabBarStyle: { backgroundColor: qel.bg, borderTopWidth: 1, borderTopColor: qel.line },
  tabBarButton: QelTabButton,
};
