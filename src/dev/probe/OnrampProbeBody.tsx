import { use, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useAuth } from '@/auth/authContext';
import { LoginContext } from '@/auth/login/loginAdapter';
import { copyText } from '@/platform/clipboard';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { DevPage } from '../frame/DevPage';
import { ControlsSection } from './ControlsSection';
import { LogSection } from './LogSection';
import { FIRST_CHOICES, probeRequest } from './probeChoices';
import { probeReport } from './probeReport';
import { SessionSection } from './SessionSection';
import { SignResultSection } from './SignResultSection';
import { StatusSection } from './StatusSection';
import { useProbe } from './useProbe';
import { useProbeLog } from './useProbeLog';

/** For developers: a card purchase by hand, at the login service and its provider alone. */
export function OnrampProbeBody() {
  const auth = useAuth();
  const login = use(LoginContext);
  const [choices, setChoices] = useState(FIRST_CHOICES);
  const { lines, log, clear } = useProbeLog();
  const probe = useProbe(login, log);
  const request = probeRequest(choices, auth.walletAddress);

  async function copyLog() {
    const isCopied = await copyText(probeReport({ auth, login, choices, probe, lines }));
    log(isCopied ? 'log copied to clipboard' : 'the clipboard did not take the log');
  }

  return (
    <DevPage title="Card purchase">
      <SteadyScroll keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <SessionSection auth={auth} login={login} />
        <ControlsSection
          choices={choices}
          onChange={setChoices}
          wallet={auth.walletAddress}
          canSign={!!login?.ready && request !== null}
          isSigning={probe.isSigning}
          onSign={() => request && void probe.sign(request)}
        />
        <SignResultSection {...probe} />
        <StatusSection {...probe} />
        <LogSection lines={lines} onCopy={() => void copyLog()} onClear={clear} />
      </SteadyScroll>
    </DevPage>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 32 },
});
