import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

/** What has to be done, one after the other. */
export function NumberedSteps({ steps }: { steps: readonly string[] }) {
  return (
    <View role="list" style={styles.card}>
      {steps.map((step, index) => (
        <View key={step} role="listitem" style={styles.step}>
          <View style={styles.number}>
            <QText size={12} weight="semi">
              {index + 1}
            </QText>
          </View>
          <QText size={14} style={styles.text}>
            {step}
          </QText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 14, padding: 16, borderRadius: 12, backgroundColor: qel.card },
  step: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  number: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: qel.input,
  },
  text: { flex: 1 },
});
