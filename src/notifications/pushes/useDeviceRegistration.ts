import { useEffect, useEffectEvent, useRef } from 'react';
import { useBackendOnlineSignal } from '@/core/backend/useBackendOnlineSignal';
import { appState } from '@/platform/appState';
import { PREVIEW } from '@/settings/auth';
import { reconcileDeviceRegistration } from './deviceRegistration';
import { onPushLocaleChange } from './pushLocale';
import { getPushToken, peekPushToken } from './pushPermission';
import { useDeviceRegistrationState } from './registrationState';

/** Keeps this device registered for pushes to the signed-in user. */
export function useDeviceRegistration(subject: string | undefined): void {
  const wanted = PREVIEW ? undefined : subject;
  const nonce = useDeviceRegistrationState((state) => state.reconcileNonce);
  const isOnline = useBackendOnlineSignal();

  useEffect(() => {
    if (wanted) void reconcileDeviceRegistration(wanted, getPushToken);
  }, [wanted, nonce]);

  const again = useEffectEvent(() => {
    if (wanted) void reconcileDeviceRegistration(wanted, peekPushToken);
  });
  useEffect(() => {
    const endAppState = appState.subscribe((active) => active && again());
    const endLocale = onPushLocaleChange(() => again());
    return () => {
      endAppState();
      endLocale();
    };
  }, []);
  const wasOnline = useRef(isOnline);
  useEffect(() => {
    if (isOnline && !wasOnline.current) again();
    wasOnline.current = isOnline;
  }, [isOnline]);
}
