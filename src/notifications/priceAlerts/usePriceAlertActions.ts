import type { PriceAlert } from '@contract/backend';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { sessionWatch } from '@/core/intentSession';
import { ask } from '@/platform/dialogs';
import { useToast } from '@/ui/notices/toast';
import { useDeletePriceAlert, useTogglePriceAlert } from './usePriceAlerts';

/** What the rows of a list of alerts do. */
export function usePriceAlertActions() {
  const { t } = useTranslation('qel');
  const { mutateAsync: toggle } = useTogglePriceAlert();
  const { mutateAsync: remove } = useDeletePriceAlert();
  const [deleting, setDeleting] = useState<readonly string[]>([]);

  /** Tells the user how it went, unless they have signed out meanwhile. */
  async function told(change: Promise<unknown>, failed: string, done?: string) {
    const isSameUser = sessionWatch();
    const text = await change.then(
      () => done,
      () => failed,
    );
    if (text && isSameUser()) useToast.getState().show(text);
  }

  return {
    deleting,
    switchAlert: ({ id }: PriceAlert, enabled: boolean) =>
      void told(toggle({ alertId: id, enabled }), t('alerts.toggleFailed')),
    async deleteAlert({ id }: PriceAlert) {
      const answer = await ask({
        title: t('alerts.deleteConfirm'),
        buttons: [
          { key: 'cancel', label: t('alerts.cancel'), kind: 'cancel' },
          { key: 'delete', label: t('alerts.delete'), kind: 'destructive' },
        ],
      });
      if (answer !== 'delete') return;
      setDeleting((ids) => [...ids, id]);
      await told(remove({ alertId: id }), t('alerts.deleteFailed'), t('alerts.deleted'));
      setDeleting((ids) => ids.filter((other) => other !== id));
    },
  };
}
