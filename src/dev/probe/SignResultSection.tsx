import { StyleSheet } from 'react-native';
import { AlertText } from '@/ui/AlertText';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { describeUrl } from './probeTexts';
import { Row } from './Row';
import { Section } from './Section';
import type { Probe } from './useProbe';

export function SignResultSection({ signed, signError, open }: Probe) {
  return (
    <Section title="Sign result">
      {signError !== null && (
        <AlertText size={12} selectable>
          {signError}
        </AlertText>
      )}
      {signed && <SignedPurchase signed={signed} onOpen={() => void open()} />}
      {!signed && signError === null && (
        <QText size={12} color={qel.muted}>
          Nothing signed yet.
        </QText>
      )}
    </Section>
  );
}

interface SignedPurchaseProps {
  signed: NonNullable<Probe['signed']>;
  onOpen: () => void;
}

function SignedPurchase({ signed, onOpen }: SignedPurchaseProps) {
  const { hostPath, query } = describeUrl(signed.signedUrl);
  return (
    <>
      <Row name="externalTransactionId" value={signed.externalTransactionId} />
      <Row name="Elapsed" value={`${signed.ms} ms`} />
      <Row name="Signed URL" value={hostPath} />
      <QText size={12} color={qel.sub}>
        Query (signature redacted):
      </QText>
      <QText size={12} selectable style={styles.box}>
        {query || '(no query string)'}
      </QText>
      <DarkButton title="Open in browser" onPress={onOpen} />
    </>
  );
}

const styles = StyleSheet.create({
  box: { padding: 10, borderRadius: 8, backgroundColor: qel.bg },
});
