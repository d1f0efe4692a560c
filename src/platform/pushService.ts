import { isDevice } from 'expo-device';
import * as Notifications from 'expo-notifications';
import { Linking } from 'react-native';
import { PUSH_PROJECT_ID } from '@/settings/pushes';
import type { PushPermission, PushService, PushTap } from './pushService.types';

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
  permission: async () => permissionOf(await Notifications.getPermissionsAsync()),
  askPermission: async () => permissionOf(await Notifications.requestPermissionsAsync()),
  openSettings: () => Linking.openSettings(),
  async createChannels() {
    await Notifications.setNotificationChannelAsync('risk', {
      name: 'Risk alerts',
      importance: Notifications.AndroidImportance.MAX,
      sound: 'default',
    });
    await Notifications.setNotificationChannelAsync('default', {
      name: 'Notifications',
      importance: Notifications.AndroidImportance.DEFAULT,
    });
  },
  async token() {
    const options = PUSH_PROJECT_ID ? { projectId: PUSH_PROJECT_ID } : {};
    return (await Notifications.getExpoPushTokenAsync(options)).data;
  },
  setBadge: (count) => Notifications.setBadgeCountAsync(count),
  showWhen(isShown) {
    Notifications.setNotificationHandler({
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
    const subscription = Notifications.addNotificationReceivedListener(({ request }) => {
      const { title, body, data } = request.content;
      listener({ title, body, data: data ?? {} });
    });
    return () => subscription.remove();
  },
  onTap(listener) {
    const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
      listener(tapOf(response)),
    );
    return () => subscription.remove();
  },
  async launchTap() {
    const response = Notifications.getLastNotificationResponse();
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
