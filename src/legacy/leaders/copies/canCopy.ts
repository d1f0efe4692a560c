import { PREVIEW } from '@/settings/auth';
import { leaderByWallet } from '../builtIn/leaders';

/** Nothing copies in a live build, and a preview one knows the built-in leaders alone. */
export const canCopy = (wallet: string): boolean => PREVIEW && !!leaderByWallet(wallet);

/** Stands beside a button that begins no copy yet. */
export const COPY_TO_COME = 'Copying launches with the copy engine.';
