import type { NotificationRecord } from '@contract/backend';
import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { fmtRelativeAge } from '@/lib/numberFormat';
import { clock } from '@/platform/clock';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { Skel } from '@/ui/loading/Skel';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useKnownFacts } from './knownFacts';
import { NotificationIcon } from './NotificationIcon';
import { CATEGORY_LABEL_KEY, categoryOf } from './notificationLook';
import { notificationText } from './notificationText';
import { useNotifications } from './useNotifications';

/** A notification that leads to no other page. */
export function NotificationDetailScreen() {
  const { t } = useTranslation('qel');
  const { id } = useRouteParams();
  const isSignedIn = useIsAuthenticated();
  const load = useLoadPhase<NotificationRecord[]>(useNotifications(isSignedIn));
  const row = isSignedIn ? load.data?.find((listed) => listed.id === id) : undefined;
  const [wasListRead, setWasListRead] = useState(false);
  if (load.phase === 'ready' && !wasListRead) setWasListRead(true);

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader
          title={t(row ? CATEGORY_LABEL_KEY[categoryOf(row.type)] : 'growth.notification')}
          onBack={useGoBack('/notifications')}
        />
      </View>
      {row ? <Details row={row} /> : !isSignedIn || wasListRead ? <Gone /> : <Awaited {...load} />}
    </SafeScreenView>
  );
}

function Details({ row }: { row: NotificationRecord }) {
  const { t } = useTranslation('qel');
  const facts = useKnownFacts(row.data);
  const { title, body } = notificationText(row, t, facts);
  const [openedAt] = useState(clock.now);
  return (
    <SteadyScroll contentContainerStyle={styles.content}>
      <NotificationIcon type={row.type} size={56} />
      <QText size={18} weight="semi" role="heading" style={styles.centred}>
        {title}
      </QText>
      <QText size={12} color={qel.sub}>
        {fmtRelativeAge(row.createdAt, t, openedAt)}
      </QText>
      <QText size={15} style={styles.centred}>
        {body}
      </QText>
    </SteadyScroll>
  );
}

function Gone() {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.content}>
      <Ionicons name="notifications-off-outline" size={36} color={qel.sub} aria-hidden />
      <QText size={13} color={qel.sub} style={styles.centred}>
        {t('growth.notifUnavailable')}
      </QText>
    </View>
  );
}

type AwaitedProps = Pick<ReturnType<typeof useLoadPhase>, 'phase' | 'retry' | 'retrying'>;

/** A list that could not be read again may lack the notification only because it is old. */
function Awaited({ phase, retry, retrying }: AwaitedProps) {
  const isStale = phase === 'stale';
  const wait = useQuietStuck(isStale, retry);
  const isWaiting = isStale ? !wait.stuck : phase === 'refreshing';
  return (
    <StateSlot
      phase={isWaiting ? 'placeholder' : isStale ? 'failed' : phase}
      minHeight={240}
      onRetry={isStale ? wait.reload : retry}
      retrying={isStale ? wait.retrying : retrying}
    >
      <View style={styles.content}>
        <Skel.Block width={56} height={56} radius={14} />
        <Skel.Text width={168} size={18} />
        <Skel.Text width={64} size={12} />
        <Skel.Text width={240} size={15} />
      </View>
    </StateSlot>
  );
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { alignItems: 'center', gap: 12, paddingHorizontal: 24, paddingVertical: 32 },
  // In a browser a centred text grows with its longest word, such as a link.
  centred: { maxWidth: '100%', textAlign: 'center' },
});
