import type { NotificationRecord } from '@contract/backend';
import type { Href } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { hasContent } from '@/ui/loading/loadPhase';
import { PullToRefresh } from '@/ui/loading/PullToRefresh';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useListRefresh } from '@/ui/loading/useListRefresh';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { useNow } from '@/venue/screen/useNow';
import { unreadIds, useNotificationReads } from './notificationReads';
import { NotificationRow } from './NotificationRow';
import { tapRouteOf } from './notificationTargets';
import { SkelNotificationRow } from './SkelNotificationRow';
import { useMarkRead } from './useMarkNotifications';
import { useNotifications } from './useNotifications';
import { useReadWhenSeen } from './useReadWhenSeen';

const SKELETON_ROWS = 8;

/** The user's news, newest first. */
export function NotificationsScreen() {
  const { t } = useTranslation('qel');
  const isSignedIn = useIsAuthenticated();
  const read = useNotifications(isSignedIn);
  const { phase, data, retry, retrying } = useLoadPhase<NotificationRecord[]>(read);
  const rows = isSignedIn && hasContent(phase) ? newestFirst(data ?? []) : [];
  const shownUnread = useReadWhenSeen(isSignedIn ? read.data : undefined, read.dataUpdatedAt);
  const readIds = useNotificationReads((reads) => reads.readIds);
  const unread = new Set([...shownUnread, ...unreadIds(rows, readIds)]);

  const { refreshing, onRefresh } = useListRefresh(read.refetch);
  const now = useNow();
  const { mutate: markRead } = useMarkRead();
  const open = useStableCallback((row: NotificationRecord) => {
    if (unreadIds([row], readIds).length > 0) {
      useNotificationReads.getState().markRead(row.id);
      markRead({ id: row.id });
    }
    pushGuarded(tapRouteOf(row) as Href);
  });

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('growth.notifications')} onBack={useGoBack('/qhome')} />
      </View>
      <Dimmed on={isSignedIn && phase === 'stale'} style={styles.list}>
        <FlatList
          data={rows}
          keyExtractor={idOf}
          renderItem={({ item }) => (
            <NotificationRow row={item} isUnread={unread.has(item.id)} now={now} onOpen={open} />
          )}
          showsVerticalScrollIndicator={false}
          refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={onRefresh} />}
          ListEmptyComponent={
            <StateSlot
              phase={!isSignedIn || hasContent(phase) ? 'empty' : phase}
              onRetry={retry}
              retrying={retrying}
              empty={{ icon: 'notifications-outline', line: t('growth.allCaughtUp') }}
            >
              {Array.from({ length: SKELETON_ROWS }, (_, index) => (
                <SkelNotificationRow key={index} />
              ))}
            </StateSlot>
          }
        />
      </Dimmed>
    </SafeScreenView>
  );
}

const idOf = ({ id }: NotificationRecord): string => id;

/** Their times compare as texts. */
const newestFirst = (rows: readonly NotificationRecord[]): NotificationRecord[] =>
  [...rows].sort((a, b) => (a.createdAt < b.createdAt ? 1 : a.createdAt > b.createdAt ? -1 : 0));

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  list: { flex: 1 },
});
