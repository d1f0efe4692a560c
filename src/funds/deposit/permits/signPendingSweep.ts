import { attempt } from '@/core/attempt';
import { api } from '@/core/backend/api';
import { sessionWatch } from '@/core/intentSession';
import { isNamed } from '@/core/timers/deadlines';
import { signInTime } from '@/execution/posting/transferSignatureDeadline';
import type { SignTypedData } from '@/execution/posting/venueSubmits';
import { PREVIEW } from '@/settings/auth';
import { POSTURE } from '@/settings/posture';
import { validatePermitTypedData } from '@/signing/documents/depositPermit';
import { permitTime } from '../cash/permitTime';
import { submitDeposit } from './submitDeposit';

/**
 * "none": nothing waits for a signature. "already": the backend has it. "refused": the document
 * asked for something else than this deposit.
 */
export type SweepSignOutcome = 'none' | 'already' | 'refused' | 'signed' | 'failed';

/** The last permit that the backend has accepted, and the last that must not be signed. */
let signedId: string | undefined;
let refusedId: string | undefined;

/**
 * Signs what takes the USDC that has arrived to the venue, if it is that and nothing more.
 * @param onSigned told of a deposit that the backend now carries out; nobody waits for it
 */
export async function signPendingSweepOutcome(
  signTypedData: SignTypedData,
  owner: string,
  onSigned: (depositId: string) => unknown = () => {},
): Promise<SweepSignOutcome> {
  if (PREVIEW || !POSTURE.executionAllowed) return 'none';
  const isSameUser = sessionWatch();
  let depositId: string | undefined;
  try {
    const { data, error, response } = await api.GET('/v1/deposit/pending');
    if (error !== undefined) return 'failed';
    if (!data?.depositId || !data.typedData) return 'none';
    depositId = data.depositId;
    if (depositId === signedId) return 'already';
    if (depositId === refusedId) return 'refused';

    const document = validatePermitTypedData(data.typedData, {
      owner,
      nowMs: permitTime(response),
    });
    const signature = await signInTime(signTypedData, document);
    if (!isSameUser()) return 'none';
    // A page and the background may have asked for it at the same time.
    if (depositId === signedId) return 'already';
    if (!(await submitDeposit(depositId, signature))) return 'failed';
    signedId = depositId;
    attempt(() => onSigned(depositId!));
    return 'signed';
  } catch (error) {
    if (!isNamed(error, 'TypedDataMismatchError')) return 'failed';
    refusedId = depositId;
    console.error(`[deposit] refused to sign a sweep permit: ${(error as Error).message}`);
    return 'refused';
  }
}
