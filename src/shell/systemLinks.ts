import { pageOfLink } from '@/lib/pageOfLink';
import { dismissQuestions } from '@/platform/dialogs';
import { leaveSheets } from '@/ui/openSheets';

/** "vorlo://", or "vorlo:///?code=…". */
const NAMES_NO_PAGE = /^[a-z][a-z\d+.-]*:\/*(?:[?#]|$)/i;

/**
 * The page to which a link leads that the phone hands over; null leaves the app where it is. Wallet
 * apps and the sign-in window come back by a link without a page, to somebody in the middle of one.
 */
export function redirectSystemPath({
  path,
  initial,
}: {
  path: string;
  initial: boolean;
}): string | null {
  if (!initial) {
    if (NAMES_NO_PAGE.test(path)) return null;
    // The page would open beneath them.
    leaveSheets();
    dismissQuestions();
  }
  return pageOfLink(path);
}
