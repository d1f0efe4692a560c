import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { useUnreadNotificationCount } from '@/notifications/inbox/useUnreadNotificationCount';
import { Touchable } from '@/ui/controls/Touchable';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { Text } from '@/ui/Text';
import { colors, radii } from '@/ui/tokens';

/** The way to the messages, with the number of those that are unread. */
export function Bell() {
  const unread = useUnreadNotificationCount(useIsAuthenticated());
  return (
    <Touchable
      role="button"
      aria-label={unread > 0 ? `Notifications, ${unread} unread` : 'Notifications'}
      hitSlop={10}
      onPress={() => pushGuarded('/notifications')}
    >
      <Ionicons name="notifications-outline" size={24} color={colors.text.primary} />
      {unread > 0 && (
        <View style={styles.badge}>
          <Text variant="monoCaption" color={colors.accent.paperInk} style={styles.count}>
            {unread > 9 ? '9+' : unread}
          </Text>
        </View>
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -4,
    right: -6,
    minWidth: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderRadius: radii.pill,
    backgroundColor: colors.accent.paper,
  },
  count: { fontSize: 9, lineHeight: 12 },
});
