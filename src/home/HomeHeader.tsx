import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { useUnreadNotificationCount } from '@/notifications/inbox/useUnreadNotificationCount';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

/** The ways from Home to the pages that no tab has. */
export function HomeHeader() {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <Touchable
        role="button"
        aria-label={t('search.featAccountTitle')}
        onPress={() => pushGuarded('/account')}
        hitSlop={8}
      >
        <Ionicons name="menu" size={26} color={qel.text} />
      </Touchable>
      <Touchable
        role="button"
        aria-label={t('home.searchCoinPair')}
        onPress={() => pushGuarded('/qsearch')}
        style={styles.search}
      >
        <Ionicons name="search" size={16} color={qel.hint} />
        <QText size={14} color={qel.hint} numberOfLines={1}>
          {t('home.searchCoinPair')}
        </QText>
      </Touchable>
      <Bell />
    </View>
  );
}

function Bell() {
  const { t } = useTranslation('qel');
  const unread = useUnreadNotificationCount(useIsAuthenticated());
  return (
    <Touchable
      role="button"
      aria-label={t('search.featNotificationsTitle')}
      onPress={() => pushGuarded('/notifications')}
      hitSlop={8}
    >
      <Ionicons name="notifications-outline" size={24} color={qel.text} />
      {unread > 0 && (
        <View style={styles.badge}>
          <QText size={9} weight="semi" color={qel.onAccent}>
            {unread > 99 ? '99+' : unread}
          </QText>
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { height: 36, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  search: {
    flex: 1,
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: qel.input,
  },
  badge: {
    position: 'absolute',
    top: -4,
    left: 12,
    minWidth: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 8,
    backgroundColor: qel.accent,
  },
});
