import type { LoginAdapter } from '@contract/login';
import type { AuthContextValue } from '@/auth/authContext';
import { isRecord } from '@/lib/record';
import { describeError } from './probeTexts';
import { Row } from './Row';
import { Section } from './Section';

interface SessionSectionProps {
  auth: AuthContextValue;
  login: LoginAdapter | null;
}

/** Who would buy, and whether there is somebody to sign it. */
export function SessionSection({ auth, login }: SessionSectionProps) {
  const { status, walletAddress, walletLinked, subject, email } = auth;
  const problem = login ? login.error : NO_LOGIN;
  return (
    <Section title="Session">
      <Row name="Auth status" value={status} />
      <Row name="Privy ready" value={yesOrNo(!!login?.ready)} />
      <Row name="Privy user" value={yesOrNo(!!login?.user)} />
      {!!problem && <Row name="Privy error" value={messageOf(problem)} isBad />}
      <Row name="Wallet" value={walletAddress ?? '(none)'} />
      <Row name="Wallet linked" value={yesOrNo(walletLinked)} />
      <Row name="Subject" value={subject ?? '(none)'} />
      <Row name="Email" value={email ?? '(none)'} />
    </Section>
  );
}

const NO_LOGIN = 'A preview build has no login service: nothing can be signed.';

const yesOrNo = (flag: boolean) => (flag ? 'yes' : 'no');

const messageOf = (problem: unknown) =>
  isRecord(problem) && typeof problem.message === 'string'
    ? problem.message
    : describeError(problem);
