import type { LoginAdapter } from '@contract/login';
import type { AuthContextValue } from '@/auth/authContext';
import type { ProbeChoices } from './probeChoices';
import { describeUrl } from './probeTexts';
import type { Probe } from './useProbe';

interface ProbeState {
  auth: AuthContextValue;
  login: LoginAdapter | null;
  choices: ProbeChoices;
  probe: Pick<Probe, 'signed' | 'signError' | 'pollNote' | 'status'>;
  lines: readonly string[];
}

/** What a developer hands on: the page as it stands, and its log. */
export function probeReport({ auth, login, choices, probe, lines }: ProbeState): string {
  const { status, walletLinked, walletAddress, subject, email } = auth;
  const { currencyCode, amount, paymentMethod, sandbox, foreign } = choices;
  const { signed, signError, pollNote } = probe;
  return [
    'Vorlo onramp probe #1 (dev)',
    `authStatus=${status} privyReady=${login?.ready ?? false} ` +
      `privyUser=${login?.user ? 'yes' : 'no'} walletLinked=${walletLinked}`,
    `wallet=${walletAddress ?? '-'} subject=${subject ?? '-'} email=${email ?? '-'}`,
    `controls: currency=${currencyCode} amount=${amount} method=${paymentMethod} ` +
      `sandbox=${sandbox} foreign=${foreign}`,
    ...(signed ? signedLines(signed) : ['signed: (none)']),
    ...(signError ? [`signError: ${signError}`] : []),
    ...(pollNote ? [`lastPoll: ${pollNote}`] : []),
    ...(probe.status ? [`lastStatus: ${JSON.stringify(probe.status)}`] : []),
    '--- log ---',
    ...lines,
  ].join('\n');
}

function signedLines({ externalTransactionId, ms, address, sandbox, signedUrl }: SignedPurchase) {
  const { hostPath, query } = describeUrl(signedUrl);
  return [
    `signed: externalTransactionId=${externalTransactionId} ms=${ms} ` +
      `address=${address} sandbox=${sandbox}`,
    hostPath,
    ...(query ? [query] : []),
  ];
}

type SignedPurchase = NonNullable<Probe['signed']>;
