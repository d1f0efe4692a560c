import { useTranslation } from 'react-i18next';
import { sessionWatch } from '@/core/intentSession';
import { MarginAdjustExpiredError } from '@/execution/marginAdjust/marginAdjust';
import { useUpdateIsolatedMarginSigned } from '@/execution/marginAdjust/useUpdateIsolatedMarginSigned';
import { userMessage } from '@/i18n/userMessage';
import type { Say } from '@/trade/toast/createTerminalToast';
import { sayAbout } from '@/trade/toast/sayAbout';
import { useAction } from '@/ui/controls/useAction';
import { useStableCallback } from '@/ui/useStableCallback';
import type { PositionSheetTargets } from '../../actions/sheetTargets';

export interface MarginFailure {
  text: string;
  /** The user has to decide on the amount again: the last one may have applied. */
  isAmountOver: boolean;
}

/**
 * Changes the margin of a position. The sheet may be gone when it has ended: a failure is said in
 * it only while it is still there, and in passing otherwise.
 */
export function useMarginChange({ shown, dismiss }: PositionSheetTargets, sayAnywhere: Say) {
  const { t } = useTranslation('qel');
  const { mutateAsync: change } = useUpdateIsolatedMarginSigned();
  const isStillOpen = useStableCallback((opening: number) => shown.margin?.opening === opening);

  return useAction(
    async (symbol: string, amountUsd: number, opening: number): Promise<MarginFailure | null> => {
      const isSameUser = sessionWatch();
      const say = sayAbout(sayAnywhere, t('sheets.adjustMargin'), symbol);
      try {
        await change({ symbol, amountUsd });
        if (!isSameUser()) return null;
        say('ok', t(amountUsd > 0 ? 'terminal.marginAddedToast' : 'terminal.marginRemovedToast'));
        if (isStillOpen(opening)) dismiss('margin');
        return null;
      } catch (error) {
        if (!isSameUser()) return null;
        const failure = {
          text: userMessage(error, t, t('terminal.somethingWentWrong')),
          isAmountOver: error instanceof MarginAdjustExpiredError,
        };
        if (isStillOpen(opening)) return failure;
        say('err', failure.text);
        return null;
      }
    },
  );
}
