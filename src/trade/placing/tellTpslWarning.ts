import type { Translate } from '@/i18n/keys';
import { tell } from '@/platform/dialogs';
import { tpslAlertKeys } from './tpslAlertKeys';

/** The order stands, its take profit or stop loss perhaps not: no toast may carry that away. */
export function tellTpslWarning(t: Translate, text: string, warning: string): void {
  const { title, body } = tpslAlertKeys(warning);
  void tell({
    title: t(title),
    message: t(body, { text, warning }),
    button: t('qel:orderForm.ok'),
  });
}
