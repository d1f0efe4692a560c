import { StyleSheet } from 'react-native';
import { QText, type QTextProps } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { shownMatch } from './shownMatch';

interface HighlightedProps extends Pick<QTextProps, 'size' | 'weight'> {
  text: string;
  query: string;
}

/** A text in which stands out what was searched for. Goes into a text of the same size. */
export function Highlighted({ text, query, ...look }: HighlightedProps) {
  const match = shownMatch(text, query);
  if (!match) return text;
  return (
    <>
      {text.slice(0, match.start)}
      <QText {...look} color={qel.accent} style={styles.match}>
        {text.slice(match.start, match.end)}
      </QText>
      {text.slice(match.end)}
    </>
  );
}

const styles = StyleSheet.create({ match: { backgroundColor: '#3EFFDC22' } });
