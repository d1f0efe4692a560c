import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { DarkButton } from '@/ui/controls/DarkButton';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { Section } from './Section';

interface LogSectionProps {
  lines: readonly string[];
  onCopy: () => void;
  onClear: () => void;
}

export function LogSection({ lines, onCopy, onClear }: LogSectionProps) {
  const box = useRef<ScrollView>(null);
  return (
    <Section
      title={`Log (${lines.length})`}
      right={
        <View style={styles.buttons}>
          <DarkButton title="Copy log" height={30} textSize={12} onPress={onCopy} />
          <DarkButton title="Clear" height={30} textSize={12} onPress={onClear} />
        </View>
      }
    >
      <ScrollView
        ref={box}
        nestedScrollEnabled
        onContentSizeChange={() => box.current?.scrollToEnd({ animated: false })}
        style={styles.box}
        contentContainerStyle={styles.lines}
      >
        {lines.length === 0 && (
          <QText size={12} color={qel.muted}>
            (empty — times are UTC)
          </QText>
        )}
        {lines.map((line, index) => (
          <QText key={index} size={12} selectable>
            {line}
          </QText>
        ))}
      </ScrollView>
    </Section>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 8 },
  box: { maxHeight: 280, borderRadius: 8, backgroundColor: qel.bg },
  lines: { gap: 4, padding: 10 },
});
