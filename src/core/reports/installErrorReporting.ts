import { runningBuild } from '@/platform/runningBuild';
import { PREVIEW } from '@/settings/auth';
import { quietly } from '../quietly';
import { setTimerStallReporter } from '../timers/sureTimers';
import { wrapGlobalHandler, type GlobalErrorHandler } from './globalErrorHandler';
import { reportDiag, reportError, setReportDevice } from './reports';

/** What the phone's runtime offers. A browser has neither: there only explicit reports exist. */
interface Runtime {
  ErrorUtils?: {
    getGlobalHandler?: () => GlobalErrorHandler;
    setGlobalHandler?: (handler: GlobalErrorHandler) => void;
  };
  HermesInternal?: {
    enablePromiseRejectionTracker?: (options: {
      allRejections: boolean;
      onUnhandled: (id: number, reason: unknown) => void;
      onHandled: (id: number) => void;
    }) => void;
  };
}

let isInstalled = false;

/** Boot step: from here on the app tells of its uncaught errors, lost rejections and stalled timers. */
export function installErrorReporting(): void {
  setTimerStallReporter((stall) => reportDiag('timer_stall', { ...stall }));
  if (isInstalled) return;
  isInstalled = true;
  setReportDevice(runningBuild);

  const { ErrorUtils, HermesInternal } = globalThis as Runtime;
  quietly(() => {
    const previous = quietly(() => ErrorUtils?.getGlobalHandler?.());
    ErrorUtils?.setGlobalHandler?.(wrapGlobalHandler(previous));
  });
  if (PREVIEW) return;
  quietly(() =>
    HermesInternal?.enablePromiseRejectionTracker?.({
      allRejections: true,
      onUnhandled: (_, reason) => void reportError('promise', reason),
      onHandled: () => {},
    }),
  );
}
