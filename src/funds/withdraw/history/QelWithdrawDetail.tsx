import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AccentButton } from '@/ui/controls/AccentButton';
import { PageFoot } from '@/ui/frame/PageFoot';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QelHeader } from '@/ui/frame/QelHeader';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { useGoBack } from '@/ui/frame/useGoBack';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import type { LoadPhase, LoadPhaseState } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useQuietStuck } from '@/ui/loading/useQuietStuck';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { setRecentPick } from './destinationPick';
import { DetailSkeleton } from './DetailSkeleton';
import { listedBefore } from './ownHandOffs';
import { useConfirmedWithdrawals } from './useConfirmedWithdrawals';
import { useWithdrawals } from './useWithdrawals';
import { findWithdrawalRecord, withdrawalDetailView } from './withdrawalDetail';
import { WithdrawalDetails } from './WithdrawalDetails';
import { withdrawalOfRoute } from './withdrawalRoute';

const SKELETON_HEIGHT = 472;

/** One withdrawal, followed until it has arrived. */
export function QelWithdrawDetail() {
  const { t } = useTranslation('qel');
  const goBack = useGoBack('/qwithdraw-history');
  const asked = withdrawalOfRoute(useLocalSearchParams());
  const { rows, load } = useWithdrawals();
  const others = listedBefore(asked.handoff);
  const row = findWithdrawalRecord(rows, asked, others);
  const confirmed = useConfirmedWithdrawals(row?.state === 'submitted' ? rows : []);
  const view = withdrawalDetailView(row, others && asked.handoff, confirmed);

  function withdrawAgain() {
    // Without a new page to take it, the pick would go to the one that lies behind.
    if (!view || !pushGuarded('/qwithdraw')) return;
    setRecentPick({ address: view.destAddress, network: view.network });
  }

  return (
    <SafeScreenView style={styles.screen}>
      <View style={styles.header}>
        <QelHeader title={t('withdraw.detailTitle')} onBack={goBack} />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        {view ? (
          <Dimmed on={load.phase === 'stale'}>
            <FadeIn>
              <WithdrawalDetails view={view} />
            </FadeIn>
          </Dimmed>
        ) : (
          <Missing load={load} />
        )}
      </ScrollView>
      {view && (
        <PageFoot>
          <AccentButton title={t('withdraw.withdrawAgain')} height={48} onPress={withdrawAgain} />
        </PageFoot>
      )}
    </SafeScreenView>
  );
}

/** It may only not be listed yet: that it does not exist is said after a whole read. */
function Missing({ load }: { load: LoadPhaseState<unknown> }) {
  const { t } = useTranslation('qel');
  const [wasRead, setWasRead] = useState(false);
  if (load.phase === 'ready' && !wasRead) setWasRead(true);
  const isStale = load.phase === 'stale';
  const wait = useQuietStuck(isStale, load.retry);
  if (wasRead) {
    return (
      <QText size={13} color={qel.sub} style={styles.none}>
        {t('withdraw.detailNotFound')}
      </QText>
    );
  }
  return (
    <StateSlot
      phase={slotPhase(load.phase, wait.stuck)}
      onRetry={isStale ? wait.reload : load.retry}
      retrying={load.retrying}
      minHeight={SKELETON_HEIGHT}
      gutter={0}
    >
      <DetailSkeleton />
    </StateSlot>
  );
}

/** Rows without this one are no content. */
function slotPhase(phase: LoadPhase, isStuck: boolean): LoadPhase {
  if (phase === 'stale') return isStuck ? 'failed' : 'placeholder';
  return phase === 'refreshing' ? 'placeholder' : phase;
}

const styles = StyleSheet.create({
  screen: { backgroundColor: qel.bg },
  header: { paddingHorizontal: 16 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  none: { textAlign: 'center', paddingVertical: 64 },
});
