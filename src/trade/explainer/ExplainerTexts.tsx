import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { inlineSpans } from '@/ui/inlineSpans';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface ParagraphProps {
  children: string;
  /** Space above it, in points. */
  above?: number;
}

export function Para({
  tone = 'sub',
  above = 0,
  children,
}: ParagraphProps & { tone?: 'sub' | 'text' }) {
  return (
    <QText size={13} color={qel[tone]} style={[styles.paragraph, { marginTop: above }]}>
      {children}
    </QText>
  );
}

/** A paragraph whose marked words stand out. */
export function Note({ above = 8, children }: ParagraphProps) {
  return (
    <QText size={13} color={qel.sub} style={[styles.paragraph, { marginTop: above }]}>
      {inlineSpans(children).map(({ text, tone }, place) =>
        tone === 'plain' ? (
          text
        ) : (
          <QText key={place} size={13} color={qel[tone]} style={styles.paragraph}>
            {text}
          </QText>
        ),
      )}
    </QText>
  );
}

interface HeadingProps {
  children: string;
  /** At its right, or below it where both don't fit. */
  choice?: ReactNode;
}

export function Heading({ children, choice }: HeadingProps) {
  return (
    <View style={styles.heading}>
      <QText size={15} weight="semi">
        {children}
      </QText>
      {choice}
    </View>
  );
}

const styles = StyleSheet.create({
  paragraph: { lineHeight: 20 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    marginTop: 18,
    marginBottom: 12,
  },
});
