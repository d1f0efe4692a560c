import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { clearSure, sureInterval } from '@/core/timers/sureTimers';
import { clock } from '@/platform/clock';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { clearEarnProgress, useEarnProgress } from '../action/earnProgress';
import type { EarnFlows } from '../figures/earnFigures';
import { FlowRow } from './FlowRow';
import { ProgressRow } from './ProgressRow';
import { progressRowStands } from './progressRowStands';
import { RowsSkeleton } from './RowsSkeleton';

/** The venue's ledger runs a little behind. */
const LOOK_AGAIN_MS = 3000;

interface EarnActivityProps {
  wallet: string | null;
  flows: LoadPhaseState<EarnFlows>;
  /** Reads the flows now. */
  onReload: () => void;
}

/** What was lent and taken back, with the request that is under way on top. */
export function EarnActivity({ wallet, flows, onReload }: EarnActivityProps) {
  const { t } = useTranslation('qel');
  const progress = useEarnProgress(wallet);
  const { phase, data, retry, retrying } = flows;
  const rows = data?.rows ?? [];
  const isStanding = progressRowStands(progress, rows, clock.now());

  const reload = useEffectEvent(onReload);
  const awaitedId = isStanding && progress?.status === 'done' ? progress.id : null;
  useEffect(() => {
    if (awaitedId === null) return;
    reload();
    const timer = sureInterval(() => reload(), LOOK_AGAIN_MS);
    return () => clearSure(timer);
  }, [awaitedId]);

  return (
    <>
      {progress && isStanding && (
        <ProgressRow progress={progress} onDismiss={() => clearEarnProgress(wallet, progress.id)} />
      )}
      <StateSlot phase={phase} minHeight={165} gutter={0} onRetry={retry} retrying={retrying}>
        <RowsSkeleton />
      </StateSlot>
      {hasContent(phase) && (
        <FadeAfterWait phase={phase}>
          <Dimmed on={phase === 'stale'}>
            {rows.length === 0 && !isStanding && (
              <QText color={qel.sub}>{t('earn.noActivity')}</QText>
            )}
            {rows.map((flow, index) => (
              <FlowRow key={rows.length - index} flow={flow} />
            ))}
          </Dimmed>
        </FadeAfterWait>
      )}
    </>
  );
}
