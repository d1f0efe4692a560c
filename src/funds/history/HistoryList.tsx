import type { ReactNode } from 'react';
import { FlatList, StyleSheet, type FlatListProps } from 'react-native';
import { Dimmed } from '@/ui/loading/Dimmed';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface HistoryListProps<Row> extends Pick<
  FlatListProps<Row>,
  'data' | 'keyExtractor' | 'renderItem' | 'ListHeaderComponent'
> {
  load: LoadPhaseState<unknown>;
  /** What to say when there is nothing. */
  none: string;
  skeletonHeight: number;
  /** The skeleton. */
  children: ReactNode;
}

/** The rows of a page about money that has moved, or what stands in their place. */
export function HistoryList<Row>({
  load: { phase, retry, retrying },
  none,
  skeletonHeight,
  children,
  ...list
}: HistoryListProps<Row>) {
  return (
    <Dimmed on={phase === 'stale'} style={styles.list}>
      <FlatList
        {...list}
        contentContainerStyle={styles.content}
        ListEmptyComponent={
          hasContent(phase) ? (
            <QText size={13} color={qel.sub} style={styles.none}>
              {none}
            </QText>
          ) : (
            <StateSlot
              phase={phase}
              onRetry={retry}
              retrying={retrying}
              minHeight={skeletonHeight}
              gutter={0}
            >
              {children}
            </StateSlot>
          )
        }
      />
    </Dimmed>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  none: { textAlign: 'center', paddingVertical: 64 },
});
