import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';
import { attempt } from '@/core/attempt';
import { sureTimeout } from '@/core/timers/sureTimers';
import { appState } from '@/platform/appState';
import { pushService } from '@/platform/pushService';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { SECOND_TAP_MS } from '@/ui/secondTap';
import { qel } from '@/ui/tokens';
import { refreshPushAllowed, usePushAllowed } from './pushAllowed';
import { pushAlertsGap, useDeviceRegistrationState } from './registrationState';

/** Dismissed it stays away until the app starts anew. */
const useDismissal = create<{ place: 'shown' | 'held' | 'gone' }>(() => ({ place: 'shown' }));

function dismiss() {
  // "Close All" comes up to where the banner stood.
  useDismissal.setState({ place: 'held' });
  sureTimeout(() => useDismissal.setState({ place: 'gone' }), SECOND_TAP_MS);
}

/** Warns whoever holds a position that no liquidation warning would reach them. */
export function PushDeniedBanner({ hasOpenPosition }: { hasOpenPosition: boolean }) {
  const { t } = useTranslation('qel');
  const { place } = useDismissal();
  const { isAllowed } = usePushAllowed();
  const gap = useDeviceRegistrationState((state) => pushAlertsGap(isAllowed, state));
  useEffect(() => {
    void refreshPushAllowed();
    return appState.subscribe((active) => {
      if (active) void refreshPushAllowed();
    });
  }, []);
  if (!gap || !hasOpenPosition || place === 'gone') return null;

  const isDenied = gap === 'denied';
  function mend() {
    if (isDenied) attempt(() => pushService.openSettings().then(refreshPushAllowed));
    else useDeviceRegistrationState.getState().requestReconcile();
  }

  return (
    <View style={[styles.banner, place === 'held' && styles.held]}>
      <Ionicons
        name={isDenied ? 'notifications-off-outline' : 'alert-circle-outline'}
        size={16}
        color={qel.down}
        aria-hidden
      />
      <Touchable role="button" onPress={mend} hitSlop={{ top: 10, bottom: 10 }} style={styles.text}>
        <QText size={12} numberOfLines={2}>
          {t(isDenied ? 'terminal.pushDeniedBanner' : 'terminal.pushUnreachableBanner')}
        </QText>
      </Touchable>
      <Touchable
        role="button"
        aria-label={t('terminal.pushDeniedDismiss')}
        onPress={dismiss}
        hitSlop={12}
      >
        <Ionicons name="close" size={16} color={qel.sub} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginTop: 8,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderRadius: 8,
    backgroundColor: qel.downBg,
  },
  held: { opacity: 0, pointerEvents: 'box-only' },
  text: { flex: 1 },
});
