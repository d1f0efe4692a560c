import { clock } from '@/platform/clock';
import { mayOrderArrive } from '../intents/mayOrderArrive';
import { lastMarginActivityAt, MARGIN_SWEEP_QUIET_MS } from './marginActivity';

/** Whether no order is about to use the margin that lies idle, nor one whose answer was lost. */
export const isMarginQuiet = async (wallet: string): Promise<boolean> =>
  clock.now() - lastMarginActivityAt() >= MARGIN_SWEEP_QUIET_MS && !(await mayOrderArrive(wallet));
