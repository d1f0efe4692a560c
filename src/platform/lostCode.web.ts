import type { IsLostCode, ReloadLostCode } from './lostCode.types';

export const isLostCode: IsLostCode = (failure): failure is Error =>
  failure instanceof Error && failure.name === 'AsyncRequireError';

/** React keeps the failure of a part for as long as the page lives, so it takes another page. */
export const reloadLostCode: ReloadLostCode = async (failure, address) => {
  if (!isLostCode(failure)) return false;
  const part = Object(failure).request;
  // Without a network the browser would leave the app for a page of its own.
  const isThere = await fetch(part === undefined ? location.href : String(part)).then(
    ({ ok }) => ok,
    () => false,
  );
  if (isThere) location.replace(address);
  return true;
};
