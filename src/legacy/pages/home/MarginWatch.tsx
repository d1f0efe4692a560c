import type { ServerPositionRow } from '@contract/backend';
import { useEffect, useRef, useState } from 'react';
import { attempt } from '@/core/attempt';
import { useDevFixtures } from '@/core/preview/devFixtures';
import { haptics } from '@/platform/haptics';
import { marginHealthFromPositions, type MarginHealth } from '@/positions/previews/marginHealth';
import { PREVIEW } from '@/settings/auth';
import { DepositModal } from '../../cards/DepositModal';
import { useTicket } from '../../opening/useTicket';
import { MarginSheet } from './MarginSheet';

interface MarginWatchProps {
  /** The open ones, the nearest to liquidation first; null until they are known. */
  positions: readonly ServerPositionRow[] | null;
}

/** Warns when a position gets near its liquidation, and tells more about it when asked to. */
export function MarginWatch({ positions }: MarginWatchProps) {
  const health = positions && marginHealthFromPositions(positions);
  useDangerHaptic(health);
  const [sheet, setSheet] = useState<'margin' | 'deposit' | null>(null);
  const { openManage } = useTicket();
  const isAsked = useDevFixtures(({ openMarginSheet }) => openMarginSheet);
  const [wasAsked, setWasAsked] = useState(false);
  if (isAsked !== wasAsked) {
    setWasAsked(isAsked);
    if (isAsked && positions?.length) setSheet('margin');
  }
  useEffect(() => {
    if (isAsked) useDevFixtures.getState().consumeMarginSheetRequest();
  }, [isAsked]);
  const close = () => setSheet(null);
  return (
    <>
      <MarginSheet
        open={sheet === 'margin'}
        onClose={close}
        positions={positions ?? []}
        health={health ?? 'healthy'}
        isSample={PREVIEW}
        onManage={(id) => {
          close();
          openManage(id);
        }}
        onDeposit={() => setSheet('deposit')}
      />
      <DepositModal open={sheet === 'deposit'} onClose={close} />
    </>
  );
}

/** Not for a danger that was there before: its owner knows. */
function useDangerHaptic(health: MarginHealth | null) {
  const last = useRef(health);
  useEffect(() => {
    const hasTurned = last.current !== null && last.current !== 'danger';
    if (health === 'danger' && hasTurned) attempt(haptics.warning);
    last.current = health;
  }, [health]);
}
