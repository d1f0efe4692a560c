import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { qel } from '@/ui/tokens';
import { usePriceAlerts } from './usePriceAlerts';

/** Leads to the market's alerts, or to the first one. */
export function PriceAlertBell({ symbol }: { symbol: string }) {
  return useIsAuthenticated() ? <SignedInBell symbol={symbol} /> : null;
}

function SignedInBell({ symbol }: { symbol: string }) {
  const { t } = useTranslation('qel');
  const { data: alerts = [] } = usePriceAlerts(symbol);
  const pathname = alerts.length > 0 ? '/qalerts' : '/qalerts-create';
  return (
    <Touchable
      role="button"
      aria-label={t('alerts.bell')}
      testID="price-alert-bell"
      onPress={() => pushGuarded({ pathname, params: { symbol } })}
      hitSlop={10}
      style={styles.bell}
    >
      <Ionicons name="notifications-outline" size={22} color={qel.text} />
    </Touchable>
  );
}

const styles = StyleSheet.create({ bell: { marginLeft: 'auto' } });
