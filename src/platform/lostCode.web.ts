import type { ReloadLostCode } from './lostCode.types';

/** React keeps the failure of a part for as long as the page lives, so it takes another page. */
export const reloadLostCode: ReloadLostCode = async (failure, address) => {
  if (!(failure instanceof Error) || failure.name !== 'AsyncRequireError') return false;
  const part = 'request' in failure ? String(failure.request) : location.href;
  // Without a network the browser would leave the app for a page of its own.
  const isThere = await fetch(part).then(
    ({ ok }) => ok,
    () => false,
  );
  if (isThere) location.replace(address);
  return true;
};
