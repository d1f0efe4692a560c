import type { IsLostCode, ReloadLostCode } from './lostCode.types';

/** A phone has all its code. */
export const isLostCode: IsLostCode = () => false;

export const reloadLostCode: ReloadLostCode = async () => false;
