import type { MissingStop } from '@/execution/missingStops/missingStops';
import { tellOfLostStops } from '@/execution/missingStops/tellOfLostStops';
import type { Translate } from '@/i18n/keys';
import { userMessage } from '@/i18n/userMessage';
import { tpslAlertKeys } from './tpslAlertKeys';

/**
 * The order stands, its take profit or stop loss perhaps not: no toast may carry that away. Resolves
 * once it is read.
 */
export function tellTpslWarning(
  t: Translate,
  text: string,
  warning: string,
  stopsInDoubt: readonly MissingStop[] = [],
): Promise<void> {
  const { title, body } = tpslAlertKeys(warning);
  const lines = warning
    .split('\n')
    .map((line) => userMessage(line, t, '', { venueReasons: false }));
  return tellOfLostStops(stopsInDoubt, {
    title: t(title),
    message: t(body, { text, warning: lines.join('\n') }),
    button: t('qel:orderForm.ok'),
  });
}
