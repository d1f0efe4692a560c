import type { NotificationRecord } from '@contract/backend';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtRelativeAge } from '@/lib/numberFormat';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useKnownFacts } from './knownFacts';
import { NotificationIcon } from './NotificationIcon';
import { CATEGORY_LABEL_KEY, categoryOf } from './notificationLook';
import { notificationText } from './notificationText';

interface NotificationRowProps {
  row: NotificationRecord;
  isUnread: boolean;
  /** For its age. */
  now: number;
  onOpen: (row: NotificationRecord) => void;
}

export const NotificationRow = memo(function NotificationRow({
  row,
  isUnread,
  now,
  onOpen,
}: NotificationRowProps) {
  const { t } = useTranslation('qel');
  const facts = useKnownFacts(row.data);
  const { title, body } = notificationText(row, t, facts);
  return (
    <Touchable
      role="button"
      onPress={() => onOpen(row)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <NotificationIcon type={row.type} size={36} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <QText weight={isUnread ? 'semi' : 'reg'} style={styles.title}>
            {title}
          </QText>
          {isUnread && <View testID="unread" style={styles.dot} />}
        </View>
        <QText size={13} color={qel.sub}>
          {body}
        </QText>
        <QText size={11} color={qel.sub}>
          {`${t(CATEGORY_LABEL_KEY[categoryOf(row.type)])} · ${fmtRelativeAge(row.createdAt, t, now)}`}
        </QText>
      </View>
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: qel.line,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 3 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: qel.accent },
});
