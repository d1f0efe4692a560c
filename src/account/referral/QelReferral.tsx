import type { Referral } from '@contract/backend';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useIsAuthenticated } from '@/auth/authContext';
import { useReferralSummary } from '@/auth/profile/referral';
import { fmtNum } from '@/lib/numberFormat';
import { REFERRAL_FOCUS_CODE, useHomeBanner } from '@/portfolio/banner/useHomeBanner';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { useGoBack } from '@/ui/frame/useGoBack';
import { useRouteParams } from '@/ui/frame/useRouteParams';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { SkelBlock } from '@/ui/loading/SkelBlock';
import { SkelText } from '@/ui/loading/SkelText';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { ratePct } from '../fees/feePercent';
import { EnterCode } from './EnterCode';
import { Figures } from './Figures';
import { ReferralCode } from './ReferralCode';
import { ReferralEarnings } from './ReferralEarnings';
import { referralStyles } from './referralStyles';

const BODY_MIN_HEIGHT = 420;

/** The user's own code and what it has earned, and the box for somebody else's. */
export function QelReferral() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qhome');
  const isSignedIn = useIsAuthenticated();
  const read = useReferralSummary(isSignedIn);
  const { phase, data, retry, retrying } = useLoadPhase(read);
  const summary = isSignedIn ? data : undefined;
  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('growth.referral')} onBack={goBack} />
      </View>
      <SteadyScroll contentContainerStyle={styles.content}>
        <StateSlot
          phase={isSignedIn ? phase : 'failed'}
          onRetry={retry}
          retrying={retrying}
          minHeight={BODY_MIN_HEIGHT}
        >
          <PageSkeleton />
        </StateSlot>
        {summary && (
          <FadeAfterWait phase={phase}>
            <Dimmed on={phase === 'stale'} style={styles.sections}>
              <Sections
                summary={summary}
                isReading={read.isFetching}
                onRead={() => void read.refetch()}
              />
            </Dimmed>
          </FadeAfterWait>
        )}
      </SteadyScroll>
    </SafeScreenView>
  );
}

interface SectionsProps {
  summary: Referral;
  isReading: boolean;
  onRead: () => void;
}

function Sections({ summary, isReading, onRead }: SectionsProps) {
  const { t } = useTranslation('qel');
  const startsFocused = useRouteParams().focus === REFERRAL_FOCUS_CODE;
  const asksForCode = useHomeBanner() === 'enterCode';
  const count = (value: number | undefined) => fmtNum(value ?? 0, 0);
  return (
    <>
      <QText size={22} weight="semi" role="heading">
        {t('growth.heroTitle', { pct: ratePct(Number(summary.payoutPct)) })}
      </QText>
      <ReferralCode summary={summary} />
      <View style={referralStyles.card}>
        <Figures
          figures={[
            [t('growth.invited'), count(summary.invitedCount)],
            [t('growth.funded'), count(summary.fundedCount)],
            [t('growth.activeTraders'), count(summary.activeTraderCount)],
          ]}
        />
      </View>
      <ReferralEarnings summary={summary} isReading={isReading} onRead={onRead} />
      {asksForCode && <EnterCode startsFocused={startsFocused} />}
      {summary.referredBy && (
        <View style={referralStyles.card}>
          <QText size={13} color={qel.sub}>
            {t('growth.referredBy')}
          </QText>
          <QText size={16} weight="semi" numberOfLines={1}>
            {`@${summary.referredBy}`}
          </QText>
        </View>
      )}
    </>
  );
}

const PageSkeleton = () => (
  <View style={styles.sections}>
    <SkelText size={22} chars={24} />
    <SkelBlock width="100%" height={140} radius={12} />
    <SkelBlock width="100%" height={72} radius={12} />
    <SkelBlock width="100%" height={200} radius={12} />
  </View>
);

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { padding: 16 },
  sections: { gap: 12 },
});
