import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface SearchHeadProps {
  title: string;
  /** What can be done with the whole group. */
  children?: ReactNode;
}

/** Stands above a group of the search. */
export function SearchHead({ title, children }: SearchHeadProps) {
  return (
    <View style={styles.head}>
      <QText role="heading" size={13} weight="semi" color={qel.sub}>
        {title}
      </QText>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  head: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
});
