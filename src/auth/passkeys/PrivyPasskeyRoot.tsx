import type { LoginUser } from '@contract/login';
import { useEffect, useState } from 'react';
import { sessionWatch } from '@/core/intentSession';
import { inTime } from '@/core/timers/inTime';
import { passkeysSupported } from '@/platform/passkeys';
import { PASSKEY_RELYING_PARTY, PASSKEY_RELYING_PARTY_ORIGIN } from '@/settings/passkeys';
import { useStableCallback } from '@/ui/useStableCallback';
import { useAuth } from '../authContext';
import { setPasskeySurface, type PasskeyLink } from '../identity/passkeySurface';
import { useLoginAdapter } from '../login/loginAdapter';
import { subjectOf } from '../login/loginUser';
import {
  hasLinkedPasskey,
  passkeyCredentialIds,
  withoutPasskeyCredentials,
} from './passkeyAccounts';

/** What has been done already must not seem to go on because nobody answers afterwards. */
const READ_AGAIN_MS = 10_000;

/** Where the device's own flow stands. The login service spells the first one so. */
const BUSY_STATES = ['generating-challenege', 'awaiting-passkey', 'submitting-response'];

export const passkeyFlowBusy = ({ status }: { status: string }): boolean =>
  BUSY_STATES.includes(status);

/** The one place that speaks to the login service of passkeys. It draws nothing. */
export function PrivyPasskeyRoot() {
  const login = useLoginAdapter();
  const { subject } = useAuth();

  // A record that the service has answered, until its own changes. That is told by the content:
  // the service hands out new objects all the time.
  const [fresher, setFresher] = useState<LoginUser | null>(null);
  const content = JSON.stringify(login.user);
  const [seen, setSeen] = useState(content);
  if (seen !== content) {
    setSeen(content);
    setFresher(null);
  }

  // Whom the app does not show as signed in counts for nobody, whatever the service still holds.
  const user = subject === undefined ? null : (fresher ?? login.user);
  const currentUser = useStableCallback(() => user);
  /** Its owner may have gone while the service took its time. */
  const keep = (record: LoginUser | null | void): boolean => {
    const isOwn = !!record && subjectOf(record) === subjectOf(currentUser());
    if (isOwn) setFresher(record);
    return isOwn;
  };

  const readAgain = useStableCallback(async () => {
    const late = () => new Error('The login service did not answer.');
    const record = await inTime(login.refreshUser(), READ_AGAIN_MS, late).catch(() => null);
    const isKnown = keep(record) && hasLinkedPasskey(record) !== null;
    return isKnown ? passkeyCredentialIds(record) : null;
  });

  const addPasskey = useStableCallback(async (): Promise<PasskeyLink> => {
    try {
      keep(await login.linkPasskey({ relyingParty: PASSKEY_RELYING_PARTY_ORIGIN }));
    } catch (error) {
      return { linked: false, error };
    }
    await readAgain();
    return { linked: true };
  });

  const removePasskey = useStableCallback(async () => {
    const isSameUser = sessionWatch();
    const removed = new Set<string>();
    try {
      for (const credentialId of passkeyCredentialIds(user)) {
        if (!isSameUser()) return;
        await login.unlinkPasskey({ credentialId, removeAsMfa: true });
        removed.add(credentialId);
      }
    } finally {
      const owner = currentUser();
      if (owner && removed.size > 0) setFresher(withoutPasskeyCredentials(owner, removed));
    }
    if (removed.size > 0) await readAgain();
  });

  const supported = PASSKEY_RELYING_PARTY !== '' && passkeysSupported();
  const hasPasskey = hasLinkedPasskey(user);
  // As text: a list is another one with every drawing, and each record would wake all its readers.
  const credentialIds = JSON.stringify(passkeyCredentialIds(user));
  const linkBusy = passkeyFlowBusy({ status: login.passkeyLinkStatus });
  useEffect(() => {
    setPasskeySurface({
      supported,
      hasPasskey,
      credentialIds: JSON.parse(credentialIds) as string[],
      linkBusy,
      addPasskey,
      removePasskey,
      readAgain,
    });
  }, [supported, hasPasskey, credentialIds, linkBusy, addPasskey, removePasskey, readAgain]);
  useEffect(() => () => setPasskeySurface(null), []);
  return null;
}
