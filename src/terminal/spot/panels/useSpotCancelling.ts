import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { confirmExit } from '@/execution/session/confirmExit';
import { useCancelSpotOrders } from '@/execution/spot/useCancelSpotOrders';
import { userMessage } from '@/i18n/userMessage';
import { sayCancelled } from '@/positions/exits/cancelOrders';
import type { Say } from '@/trade/toast/createTerminalToast';
import { sayAbout } from '@/trade/toast/sayAbout';
import { useAction } from '@/ui/controls/useAction';
import type { SpotOpenOrder } from '@/venue/spot/spotOpenOrders';

const NONE: ReadonlySet<number> = new Set();

/** @param pairOf the name of a pair */
export function useSpotCancelling(say: Say, pairOf: (index: number) => string) {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const one = useCancelSpotOrders();
  const all = useCancelSpotOrders();
  /** The orders that are being cancelled one by one. */
  const [pending, setPending] = useState(NONE);
  const tell = (error: unknown, button: string) =>
    sayAbout(say, button)('err', userMessage(error, t, t('terminal.somethingWentWrong')));

  /** @param name as the order is called where its card isn't seen */
  async function cancel({ pairIndex, oid }: SpotOpenOrder, name: string) {
    if (pending.has(oid)) return;
    const button = `${pairOf(pairIndex)} · ${t('terminal.cancel')}`;
    setPending((oids) => new Set([...oids, oid]));
    try {
      const outcome = await one.mutateAsync({ targets: [{ pairIndex, oid }] });
      const { cancelled, failed, firstError } = outcome;
      if (failed > 0) tell(firstError, button);
      else if (cancelled > 0) say('ok', t('terminal.orderCancelled', { order: name }));
      else sayAbout(say, button)('info', t('terminal.orderAlreadyTerminal'));
    } catch (error) {
      tell(error, button);
    }
    setPending((oids) => new Set([...oids].filter((other) => other !== oid)));
  }

  /** At the venue all spot orders are cancelled that it holds by then. */
  const { run: cancelAll } = useAction(
    async (count: number) => {
      const owner = await confirmExit(user, {
        title: t('terminal.cancelAll'),
        message: t('spotTrade.cancelAllBody', { count }),
        confirm: t('terminal.cancelAll'),
      });
      if (!owner) return;
      const outcome = await all.mutateAsync({ scope: 'all' });
      sayCancelled(outcome, sayAbout(say, t('terminal.cancelAll')), t);
    },
    { onError: (error) => tell(error, t('terminal.cancelAll')) },
  );

  return {
    pending,
    cancel: (order: SpotOpenOrder, name: string) => void cancel(order, name),
    isCancellingAll: all.isPending,
    cancelAll: (count: number) => void cancelAll(count),
  };
}
