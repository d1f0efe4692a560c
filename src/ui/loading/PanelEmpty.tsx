import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { qel } from '../tokens';
import { LoadingBox } from './LoadingBox';
import { SkelText } from './SkelText';

interface PanelEmptyProps {
  icon: ComponentProps<typeof Ionicons>['name'];
  /** Absent: nobody can say yet whether the list is empty. */
  children?: ReactNode;
}

/** As high while it waits as when it has something to say. */
export function PanelEmpty({ icon, children }: PanelEmptyProps) {
  return (
    <View style={styles.panel}>
      <Ionicons name={icon} size={30} color={qel.muted} />
      {children ?? <PendingLine />}
    </View>
  );
}

/** Keeps the place of a line that nobody can write yet. */
export const PendingLine = () => (
  <LoadingBox>
    <SkelText width={110} size={13} />
  </LoadingBox>
);

const styles = StyleSheet.create({
  panel: {
    minHeight: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 12,
  },
});
