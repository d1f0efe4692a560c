import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';
import { BackButton } from './BackButton';

/** Of every page's head, so that the way back stays under the thumb from page to page. */
export const HEADER_MIN_HEIGHT = 48;

export interface QelHeaderProps {
  title: string;
  /** Under the title. */
  note?: string;
  onBack: () => void;
  /** Nobody may leave now. */
  isBackOff?: boolean;
  right?: ReactNode;
}

export function QelHeader({ title, note, onBack, isBackOff, right }: QelHeaderProps) {
  return (
    <View style={styles.header}>
      <BackButton onPress={onBack} disabled={isBackOff} />
      <View style={styles.title}>
        <QText size={17} weight="semi" numberOfLines={1} adjustsFontSizeToFit>
          {title}
        </QText>
        {note !== undefined && (
          <QText size={12} color={qel.sub} numberOfLines={1}>
            {note}
          </QText>
        )}
      </View>
      {right}
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    minHeight: HEADER_MIN_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  title: { flex: 1 },
});
