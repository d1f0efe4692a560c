import { clearSure, sureTimeout } from '../timers/sureTimers';
import { reportError } from './reports';

/** A fatal error ends the app: it waits this long for its report to get out. */
const FATAL_REPORT_HOLD_MS = 1500;

export type GlobalErrorHandler = (error: unknown, isFatal?: boolean) => void;

/** Reports an error, then hands it to the handler that was there before. */
export function wrapGlobalHandler(
  previous: GlobalErrorHandler | undefined,
  report = (error: unknown, fatal: boolean) => reportError('global', error, { fatal }),
  holdMs = FATAL_REPORT_HOLD_MS,
): GlobalErrorHandler {
  return (error, isFatal) => {
    const posted = report(error, isFatal === true);
    if (!previous) return;
    if (isFatal !== true || !posted || holdMs <= 0) {
      previous(error, isFatal);
      return;
    }
    let isPassedOn = false;
    const passOn = () => {
      if (isPassedOn) return;
      isPassedOn = true;
      clearSure(hold);
      previous(error, isFatal);
    };
    const hold = sureTimeout(passOn, holdMs);
    // On a timer: what the previous handler throws must not end as a rejection here.
    void posted.then(() => sureTimeout(passOn, 0));
  };
}
