import { TPSL_UNCONFIRMED_WARNING } from '@/execution/outcome/orderResult';

/**
 * Title and body of what to tell when an order was placed, but not surely its take profit and stop
 * loss. The body takes the receipt as `text`, and the warning.
 */
export const tpslAlertKeys = (warning: string) =>
  warning === TPSL_UNCONFIRMED_WARNING
    ? ({
        title: 'qel:terminal.orderPlacedTpslUnconfirmedTitle',
        body: 'qel:terminal.orderPlacedTpslUnconfirmedBody',
      } as const)
    : ({
        title: 'qel:terminal.orderPlacedTpslFailedTitle',
        body: 'qel:terminal.orderPlacedTpslFailedBody',
      } as const);
