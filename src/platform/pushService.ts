import { isDevice } from 'expo-device';
import type * as Notifications from 'expo-notifications';
import { Linking } from 'react-native';
import { PUSH_PROJECT_ID } from '@/settings/pushes';
import type { PushPermission, PushService, PushTap } from './pushService.types';

/** Loaded with the first call, which comes after the sign-in. */
const notifications = () => require('expo-notifications') as typeof Notifications;

const permissionOf = ({
  status,
  canAskAgain,
}: Notifications.NotificationPermissionsStatus): PushPermission => ({
  // Not `granted`, which stays true for an app that was silenced in the settings.
  isGranted: status === 'granted',
  canAsk: canAskAgain,
});

const phone: PushService = {
  isDevice,
  permission: async () => permissionOf(await notifications().getPermissionsAsync()),
  askPermission: async () => permissionOf(await notifications().requestPermissionsAsync()),
  openSettings: () => Linking.openSettings(),
  async createChannels() {
    const { setNotificationChannelAsync, AndroidImportance } = notifications();
    await setNotificationChannelAsync('risk', {
      name: 'Risk alerts',
      importance: AndroidImportance.MAX,
      sound: 'default',
    });
    await setNotificationChannelAsync('default', {
      name: 'Notifications',
      importance: AndroidImportance.DEFAULT,
    });
  },
  async token() {
    const options = PUSH_PROJECT_ID ? { projectId: PUSH_PROJECT_ID } : {};
    return (await notifications().getExpoPushTokenAsync(options)).data;
  },
  setBadge: (count) => notifications().setBadgeCountAsync(count),
  dismissAll: () => notifications().dismissAllNotificationsAsync(),
  showWhen(isShown) {
    notifications().setNotificationHandler({
      async handleNotification() {
        const shown = isShown();
        return {
          shouldShowAlert: shown,
          shouldPlaySound: shown,
          shouldSetBadge: shown,
          shouldShowBanner: shown,
          shouldShowList: shown,
        };
      },
    });
  },
  onArrival(listener) {
    const subscription = notifications().addNotificationReceivedListener(({ request }) => {
      const { title, body, data } = request.content;
      listener({ title, body, data: data ?? {} });
    });
    return () => subscription.remove();
  },
  onTap(listener) {
    const subscription = notifications().addNotificationResponseReceivedListener((response) =>
      listener(tapOf(response)),
    );
    return () => subscription.remove();
  },
  async launchTap() {
    const response = notifications().getLastNotificationResponse();
    return response && tapOf(response);
  },
};

const tapOf = ({
  notification: { request, date },
  actionIdentifier,
}: Notifications.NotificationResponse): PushTap => ({
  id: request.identifier,
  action: actionIdentifier,
  date,
  data: request.content.data ?? {},
});

export const pushService: PushService = sandboxPushes() ?? phone;

function sandboxPushes(): PushService | undefined {
  // Only in this form is the sandbox's code left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    return (require('./sandboxPushes') as typeof import('./sandboxPushes')).sandboxPushes;
  }
  return undefined;
}
