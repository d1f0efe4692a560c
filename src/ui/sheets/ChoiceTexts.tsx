import { StyleSheet } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

/** In a card of a sheet: what a choice is called, and what it means. */
export function ChoiceTexts({ title, text }: { title: string; text: string }) {
  return (
    <>
      <QText size={15} weight="semi">
        {title}
      </QText>
      <QText size={12} color={qel.sub}>
        {text}
      </QText>
    </>
  );
}

export const choiceCard = (isChosen: boolean) => [styles.card, isChosen && styles.chosen];

const styles = StyleSheet.create({
  card: { gap: 6, padding: 14, borderWidth: 1, borderColor: qel.line, borderRadius: 10 },
  chosen: { borderColor: qel.text },
});
