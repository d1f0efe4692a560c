import type { ReloadLostCode } from './lostCode.types';

/** A phone has all its code. */
export const reloadLostCode: ReloadLostCode = async () => false;
