/** "vorlo://", or "vorlo:///?code=…". */
const NAMES_NO_PAGE = /^[a-z][a-z\d+.-]*:\/*(?:[?#]|$)/i;

/**
 * The page to which a link leads that the phone hands over; null leaves the app where it is. Wallet
 * apps and the sign-in window come back by a link without a page, to somebody in the middle of one.
 */
export const redirectSystemPath = ({
  path,
  initial,
}: {
  path: string;
  initial: boolean;
}): string | null => (!initial && NAMES_NO_PAGE.test(path) ? null : path);
