/** The app's own address, with nothing behind it but perhaps what somebody has to tell. */
const BARE_ADDRESS = /^[\w.+-]+:\/*(?:[?#]|$)/;

/**
 * Where a link that the phone hands to the app leads; null leaves the open page as it is. The login
 * service and wallet apps send people back by the bare address: they want the page that they left,
 * and what they have confirmed goes on there.
 */
export const followedLink = ({ path, initial }: { path: string; initial: boolean }) =>
  !initial && BARE_ADDRESS.test(path) ? null : path;
