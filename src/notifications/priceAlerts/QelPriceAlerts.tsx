import type { PriceAlert } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsAuthenticated } from '@/auth/authContext';
import { pairLabel } from '@/lib/priceFormat';
import { AccentButton } from '@/ui/controls/AccentButton';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { openRoute } from '@/ui/frame/openRoute';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ScreenHoldProvider } from '@/venue/screen/ScreenHoldProvider';
import { useNow } from '@/venue/screen/useNow';
import { PriceAlertRow } from './PriceAlertRow';
import { SkelAlertRow } from './SkelAlertRow';
import { usePriceAlertActions } from './usePriceAlertActions';
import { usePriceAlerts } from './usePriceAlerts';

const POLL_MS = 30_000;
const SKELETON_ROWS = 6;

/** The alerts of one market, or of all without a symbol in the address. */
export function QelPriceAlerts() {
  const { t } = useTranslation('qel');
  const { bottom } = useSafeAreaInsets();
  const symbol = useRouteParams().symbol?.trim() || undefined;
  const goBack = useGoBack(
    symbol ? { pathname: '/qelmarket/[symbol]', params: { symbol } } : '/account',
  );
  return (
    <SafeScreenView style={styles.screen}>
      <ScreenHoldProvider>
        <View style={styles.header}>
          <QelHeader title={t('alerts.title')} onBack={goBack} />
          {symbol && (
            <QText size={12} color={qel.sub} numberOfLines={1} style={styles.pair}>
              {t('markets.pairPerp', { pair: pairLabel(symbol) })}
            </QText>
          )}
        </View>
        <AlertList key={symbol} symbol={symbol} />
        {symbol && (
          <View style={[styles.footer, { paddingBottom: bottom + 12 }]}>
            <AccentButton
              title={t('alerts.createCta')}
              height={48}
              onPress={() =>
                pushGuarded({ pathname: '/qalerts-create', params: { symbol, from: 'list' } })
              }
            />
          </View>
        )}
      </ScreenHoldProvider>
    </SafeScreenView>
  );
}

function AlertList({ symbol }: { symbol?: string }) {
  const { t } = useTranslation('qel');
  const isSignedIn = useIsAuthenticated();
  const now = useNow();
  const { phase, data, retry, retrying } = useLoadPhase(
    usePriceAlerts(symbol, { enabled: isSignedIn, refetchIntervalMs: POLL_MS }),
    { isEmpty: (rows) => rows.length === 0 },
  );
  const rows = isSignedIn && hasContent(phase) ? (data ?? []) : [];
  const { deleting, switchAlert, deleteAlert } = usePriceAlertActions();
  const isSettled = useSettledRows(rows.map(({ id }) => id));
  const whenSettled = (alert: PriceAlert, action: () => unknown) => () => {
    if (isSettled(alert.id)) action();
  };

  return (
    <SteadyScroll contentContainerStyle={styles.list}>
      <StateSlot
        phase={isSignedIn ? phase : 'empty'}
        onRetry={retry}
        retrying={retrying}
        empty={{
          icon: 'notifications-off-outline',
          line: t('alerts.empty'),
          ...(!symbol && {
            actionLabel: t('growth.openMarkets'),
            onAction: () => openRoute('/qmarkets'),
          }),
        }}
      >
        {Array.from({ length: SKELETON_ROWS }, (_, index) => (
          <SkelAlertRow key={index} />
        ))}
      </StateSlot>
      <FadeAfterWait phase={phase}>
        <Dimmed on={phase === 'stale'}>
          {rows.map((alert) => (
            <PriceAlertRow
              key={alert.id}
              alert={alert}
              now={now}
              isDeleting={deleting.includes(alert.id)}
              onSwitch={(enabled) => whenSettled(alert, () => switchAlert(alert, enabled))()}
              onDelete={whenSettled(alert, () => deleteAlert(alert))}
              onOpenMarket={
                symbol
                  ? undefined
                  : () =>
                      pushGuarded({
                        pathname: '/qelmarket/[symbol]',
                        params: { symbol: alert.symbol },
                      })
              }
            />
          ))}
        </Dimmed>
      </FadeAfterWait>
    </SteadyScroll>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  pair: { marginTop: -9, marginLeft: 36 },
  list: { paddingVertical: 8 },
  footer: { paddingHorizontal: 16, paddingTop: 12, borderTopWidth: 1, borderTopColor: qel.line },
});
