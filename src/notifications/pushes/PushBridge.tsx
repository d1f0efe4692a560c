import { useAuth } from '@/auth/authContext';
import { useAppIconBadgeSync } from './useAppIconBadgeSync';
import { useDeviceRegistration } from './useDeviceRegistration';
import { useMoneyNotificationRefresh } from './useMoneyNotificationRefresh';
import { usePushNotifications } from './usePushNotifications';

/** Brings the signed-in user's news to this device, and nobody else's. */
export function PushBridge() {
  useDeviceRegistration(useAuth().subject);
  useMoneyNotificationRefresh();
  usePushNotifications();
  useAppIconBadgeSync();
  return null;
}
