import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { fmtNum, fmtRelativeAge } from '@/lib/numberFormat';
import type { PointsActivity, PointsKind } from '@/portfolio/points/pointsActivity';
import { usePoints, type PointsRead, type PointsSummary } from '@/portfolio/points/usePoints';
import { DevBadge } from '@/ui/DevBadge';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { asRead } from '@/ui/loading/loadPhase';
import { SkelBlock } from '@/ui/loading/SkelBlock';
import { SkelText } from '@/ui/loading/SkelText';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { useNow } from '@/venue/screen/useNow';

const TOTAL_SIZE = 28;
const LIST_MIN_HEIGHT = 220;

const ICONS: Record<PointsKind, ComponentProps<typeof Ionicons>['name']> = {
  fees: 'pricetag-outline',
  invite: 'person-add-outline',
  copy: 'people-outline',
};

export function QelPoints() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qhome');
  const isSignedIn = useIsAuthenticated();
  const points = usePoints(isSignedIn);
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('growth.points')} onBack={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        <Total {...points} />
        <QText size={15} weight="semi" role="heading">
          {t('growth.activity')}
        </QText>
        <Activities {...points} />
      </SteadyScroll>
    </SafeScreenView>
  );
}

/** Samples are there without a read. */
const loadOf = <Data,>(data: Data, read?: PointsRead) =>
  asRead({ data, ...read, ready: read?.answered });

function Total({ total, totalRead, source }: PointsSummary) {
  const { t } = useTranslation('qel');
  const { phase, data, retry, retrying } = useLoadPhase(loadOf(total, totalRead));
  return (
    <View style={styles.card}>
      {source === 'fixture' && <DevBadge />}
      <QText size={13} color={qel.sub}>
        {t('growth.totalPoints')}
      </QText>
      <StateSlot
        phase={phase}
        onRetry={retry}
        retrying={retrying}
        minHeight={textLineHeight(TOTAL_SIZE)}
        gutter={0}
      >
        <SkelText size={TOTAL_SIZE} chars={5} />
      </StateSlot>
      {data !== undefined && (
        <FadeAfterWait phase={phase}>
          <Dimmed on={phase === 'stale'}>
            <QText size={TOTAL_SIZE} weight="semi" color={qel.accent} numberOfLines={1}>
              {fmtNum(data, 0)}
            </QText>
          </Dimmed>
        </FadeAfterWait>
      )}
    </View>
  );
}

function Activities({ activities, activitiesRead }: PointsSummary) {
  const { t } = useTranslation('qel');
  const now = useNow();
  const { phase, data, retry, retrying } = useLoadPhase(loadOf(activities, activitiesRead));
  return (
    <>
      <StateSlot
        phase={phase}
        onRetry={retry}
        retrying={retrying}
        minHeight={LIST_MIN_HEIGHT}
        gutter={0}
      >
        <ActivitySkeleton />
      </StateSlot>
      {data && (
        <FadeAfterWait phase={phase}>
          <Dimmed on={phase === 'stale'}>
            {data.length === 0 && <QText color={qel.sub}>{t('trades.noRecords')}</QText>}
            {data.map((activity) => (
              <ActivityRow key={activity.id} activity={activity} now={now} />
            ))}
          </Dimmed>
        </FadeAfterWait>
      )}
    </>
  );
}

function ActivityRow({ activity, now }: { activity: PointsActivity; now: number }) {
  const { t } = useTranslation('qel');
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <Ionicons name={ICONS[activity.kind]} size={18} color={qel.sub} />
      </View>
      <View style={styles.label}>
        <QText numberOfLines={1}>{activity.label}</QText>
        <QText size={12} color={qel.sub}>
          {fmtRelativeAge(activity.occurredAt, t, now)}
        </QText>
      </View>
      <QText weight="semi" color={qel.accent}>
        {(activity.points > 0 ? '+' : '') + fmtNum(activity.points, 0)}
      </QText>
    </View>
  );
}

const ActivitySkeleton = () =>
  [14, 10, 14, 10].map((chars, index) => (
    <View key={index} style={styles.row}>
      <SkelBlock width={36} height={36} radius={8} />
      <View style={styles.label}>
        <SkelText chars={chars} />
        <SkelText size={12} chars={6} />
      </View>
      <SkelText chars={4} />
    </View>
  ));

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { gap: 12, padding: 16 },
  card: { gap: 4, padding: 16, borderRadius: 12, backgroundColor: qel.card },
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: {
    width: 36,
    height: 36,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: qel.card,
  },
  label: { flex: 1, minWidth: 0 },
});
