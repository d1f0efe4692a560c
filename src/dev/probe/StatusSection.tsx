import type { OnrampTransaction } from '@contract/login';
import { StyleSheet, View } from 'react-native';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { cryptoTxIdOf } from './probeTexts';
import { Row } from './Row';
import { Section } from './Section';
import type { Probe } from './useProbe';

export function StatusSection({
  signed,
  status,
  pollNote,
  isPolling,
  poll,
  isAutoPolling,
  setAutoPolling,
}: Probe) {
  return (
    <Section title="Status">
      <View style={styles.buttons}>
        <DarkButton
          title="Poll status"
          busy={isPolling}
          busyTitle="Polling…"
          disabled={!signed}
          onPress={() => void poll()}
          style={styles.button}
        />
        <DarkButton
          title={isAutoPolling ? 'Stop auto-poll' : 'Auto-poll 3 s'}
          disabled={!signed}
          onPress={() => setAutoPolling(!isAutoPolling)}
          style={styles.button}
        />
      </View>
      {pollNote !== null && (
        <QText size={12} color={qel.sub}>
          {pollNote}
        </QText>
      )}
      {status && <Transaction status={status} />}
    </Section>
  );
}

function Transaction({ status }: { status: OnrampTransaction }) {
  const figures = {
    status: status.status,
    baseCurrencyAmount: status.baseCurrencyAmount,
    quoteCurrencyAmount: status.quoteCurrencyAmount,
    feeAmount: status.feeAmount,
    networkFeeAmount: status.networkFeeAmount,
    cryptoTransactionId: cryptoTxIdOf(status),
  };
  return (
    <>
      {Object.entries(figures).map(([name, value]) => (
        <Row key={name} name={name} value={String(value ?? '(absent)')} />
      ))}
      <QText size={12} color={qel.sub}>
        Raw answer (first array element, as returned by the SDK):
      </QText>
      <QText size={12} selectable>
        {JSON.stringify(status, null, 2)}
      </QText>
    </>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
});
