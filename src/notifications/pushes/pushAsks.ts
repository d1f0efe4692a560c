import { sessionWatch } from '@/core/intentSession';
import { anyIntentSurfaceBusy } from '@/execution/intents/intentSurface';
import { t } from '@/i18n/translator';
import { ask } from '@/platform/dialogs';
import { keyValueStore } from '@/platform/keyValueStore';
import { PREVIEW } from '@/settings/auth';
import { inFrontTimeout } from '@/ui/notices/inFrontTimeout';
import { isSheetInFront } from '@/ui/openSheets';
import { ASK_KEYS, refreshPushAllowed, usePushAllowed } from './pushAllowed';
import { pushPermissionState, requestPushPermission } from './pushPermission';
import { useDeviceRegistrationState } from './registrationState';

type Occasion = keyof typeof ASK_KEYS;

const over = new Set<Occasion>();
let isAsking = false;

/** When the address for a deposit was copied or shared. */
export const askToNotifyAtFirstDeposit = (): Promise<void> => askOnce('deposit', questionOfDeposit);

/** The longest that a receipt stands. */
const RECEIPT_MS = 6000;
let endReceipt = () => {};

/**
 * When the venue has taken an order, and its user has read so: the question would hide the receipt, and
 * silence a screen reader that says it.
 */
export function askToNotifyAfterFirstOrder(): void {
  endReceipt();
  if (over.has('order')) return;
  const isSameUser = sessionWatch();
  endReceipt = inFrontTimeout(() => {
    if (!isSameUser()) return;
    // The next order has a receipt of its own, and a sheet is there for something else.
    if (anyIntentSurfaceBusy() || isSheetInFront()) askToNotifyAfterFirstOrder();
    else void askOnce('order', explainPushes);
  }, RECEIPT_MS);
}

/**
 * When somebody has made a price alert: the same question, put once for both. False: they want no
 * pushes, and the alert will not reach them.
 */
export async function askToNotifyOfAlert(): Promise<boolean> {
  await askOnce('order', explainPushes);
  await refreshPushAllowed();
  return usePushAllowed.getState().isAllowed !== false;
}

/** @param prepare says what the system's question is about; false: the user wants none */
async function askOnce(occasion: Occasion, prepare: () => Promise<boolean>): Promise<void> {
  if (PREVIEW || isAsking || over.has(occasion)) return;
  isAsking = true;
  try {
    const isSameUser = sessionWatch();
    if (!(await isFirstTime(occasion)) || !isSameUser()) return;
    // A sign-out closes the first question. The system's own must not follow on the next page.
    if (!(await prepare()) || !isSameUser()) return;
    if (await requestPushPermission()) useDeviceRegistrationState.getState().requestReconcile();
  } catch {
    // Without its record the question would come again and again.
  } finally {
    isAsking = false;
    void refreshPushAllowed();
  }
}

/** Notes that the occasion has passed, and answers whether there is something to ask. */
async function isFirstTime(occasion: Occasion): Promise<boolean> {
  const key = ASK_KEYS[occasion];
  if ((await keyValueStore.get(key)) !== null) {
    over.add(occasion);
    return false;
  }
  const state = await pushPermissionState();
  if (state === null) return false;
  await keyValueStore.set(key, state === 'askable' ? 'asked' : state);
  over.add(occasion);
  return state === 'askable';
}

async function explainPushes(): Promise<boolean> {
  await ask({
    title: t('qel:pushPrompt.title'),
    message: t('qel:pushPrompt.body'),
    buttons: [{ key: 'continue', label: t('qel:pushPrompt.continue') }],
    dismissible: false,
  });
  return true;
}

async function questionOfDeposit(): Promise<boolean> {
  const answer = await ask({
    title: t('qel:pushPrompt.depositTitle'),
    message: t('qel:pushPrompt.depositBody'),
    buttons: [
      { key: 'no', label: t('qel:pushPrompt.notNow'), kind: 'cancel' },
      { key: 'yes', label: t('qel:pushPrompt.notifyMe') },
    ],
  });
  return answer === 'yes';
}
