import type { ServerPositionRow } from '@contract/backend';
import { useEffect } from 'react';
import { useIsAuthenticated } from '@/auth/authContext';
import { hlCoin } from '@/lib/venueCoin';
import { usePortfolio } from '@/portfolio/usePortfolio';
import { reconcileClosedHere, useClosedHere } from '@/positions/exits/closedHere';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent, STATE_STUCK_AFTER_MS } from '@/ui/loading/loadPhase';
import { ReloadLine } from '@/ui/loading/ReloadLine';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';
import { PositionCards } from './PositionCards';
import { useCardSheets } from './useCardSheets';

interface OpenPositionsProps {
  margin: UnifiedMargin;
  /** The account's own reload stands for both. */
  isAccountFailed: boolean;
  hidden: boolean;
}

/** The open positions as the backend lists them, or else the venue, with the venue's figures and all ways to act. */
export function OpenPositions({ margin, isAccountFailed, hidden }: OpenPositionsProps) {
  const isSignedIn = useIsAuthenticated();
  const portfolio = usePortfolio(isSignedIn);
  const { phase, data, retry, retrying } = useLoadPhase(portfolio, {
    isEmpty: ({ positions }) => positions.length === 0,
  });
  const sheets = useCardSheets();
  const isClosedHere = useClosedHere();
  const listed = data?.positions;
  useEffect(() => {
    // With all of them: a mark is needed for as long as the backend lists its position.
    if (listed) reconcileClosedHere(listed.map(closable));
  }, [listed]);
  const shown = (listed ?? []).filter((position) => !isClosedHere(closable(position)));

  if (phase === 'empty' && !sheets.isAnyOpen) return null;
  const isListed = hasContent(phase);
  const hasNoVenue = !margin.account && !margin.ready && margin.error;
  return (
    <FadeAfterWait phase={phase} always>
      <ReloadLine
        on={isListed && hasNoVenue && !isAccountFailed}
        quietMs={STATE_STUCK_AFTER_MS}
        onRetry={margin.retry}
      />
      <Dimmed on={phase === 'stale'}>
        <PositionCards
          positions={isListed ? shown : null}
          margin={margin}
          isDimmed={phase === 'stale'}
          hidden={hidden}
          sheets={sheets}
        />
      </Dimmed>
      {phase === 'failed' && (
        <StateSlot phase={phase} onRetry={retry} retrying={retrying} minHeight={64} />
      )}
    </FadeAfterWait>
  );
}

const closable = ({ symbol, ...position }: ServerPositionRow) => ({
  ...position,
  coin: hlCoin(symbol),
});
