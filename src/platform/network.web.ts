import type { SaysOffline } from './network.types';

export const saysOffline: SaysOffline = async () => globalThis.navigator?.onLine === false;
