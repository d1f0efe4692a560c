import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Touchable } from '@/ui/controls/Touchable';
import { QText } from '@/ui/QText';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';
import { qel } from '@/ui/tokens';

interface ExplainedNameProps {
  name: string;
  explanation: string;
}

/** The name of a figure. A tap tells what it means. */
export function ExplainedName({ name, explanation }: ExplainedNameProps) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Touchable role="button" aria-label={name} hitSlop={10} onPress={() => setIsOpen(true)}>
        <QText size={13} color={qel.sub} style={styles.name}>
          {name}
        </QText>
      </Touchable>
      <ExplainerSheet
        title={name}
        body={explanation}
        open={isOpen}
        onClose={() => setIsOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  name: {
    textDecorationLine: 'underline',
    textDecorationStyle: 'dotted',
    textDecorationColor: qel.muted,
  },
});
