import { useState, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { Dimmed } from '@/ui/loading/Dimmed';
import { hasContent, type LoadPhaseState } from '@/ui/loading/loadPhase';
import type { SlotEmpty } from '@/ui/loading/SlotEmptyView';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { textLineHeight } from '@/ui/textSize';
import { qel } from '@/ui/tokens';
import { MoreButton } from '../MoreButton';
import { LedgerRowSkeleton } from './LedgerRow';

interface LedgerListProps<Row> {
  /** The newest first. */
  rows: readonly Row[];
  load: LoadPhaseState<unknown>;
  /** Of rows that may come later than the others. */
  due?: LoadPhaseState<unknown>;
  empty: SlotEmpty;
  /** How many rows the list is high while it has none. */
  emptyRows: number;
  renderRow: (row: Row, key: number) => ReactNode;
}

const PAGE_ROWS = 20;
const ASSET_HISTORY_ROW_H = 20 + textLineHeight(13) + 2 + textLineHeight(11) + 1;

/** The newest rows, and more of them with each tap. */
export function LedgerList<Row>({
  rows,
  load,
  due,
  empty,
  emptyRows,
  renderRow,
}: LedgerListProps<Row>) {
  const { t } = useTranslation('qel');
  const [length, setLength] = useState(PAGE_ROWS);
  const missing = due && !hasContent(due.phase) ? due : null;
  if (rows.length === 0) {
    const { phase, retry, retrying } = hasContent(load.phase) && missing ? missing : load;
    return (
      <Dimmed on={phase === 'stale'}>
        <StateSlot
          phase={hasContent(phase) ? 'empty' : phase}
          onRetry={retry}
          retrying={retrying}
          empty={empty}
          minHeight={emptyRows * ASSET_HISTORY_ROW_H}
          gutter={0}
        >
          {Array.from({ length: emptyRows }, (_, index) => (
            <LedgerRowSkeleton key={index} />
          ))}
        </StateSlot>
      </Dimmed>
    );
  }
  return (
    <>
      {missing && (
        <StateSlot
          phase={missing.phase}
          onRetry={missing.retry}
          retrying={missing.retrying}
          minHeight={ASSET_HISTORY_ROW_H}
          gutter={0}
        >
          <LedgerRowSkeleton />
        </StateSlot>
      )}
      {/* Counted from the oldest: a new row leaves the others their place. */}
      {rows.slice(0, length).map((row, index) => renderRow(row, rows.length - index))}
      {rows.length > length ? (
        <MoreButton title={t('assets.loadMore')} onPress={() => setLength(length + PAGE_ROWS)} />
      ) : (
        !missing && (
          <QText size={12} color={qel.muted} style={styles.end}>
            {t('assets.last30d')}
          </QText>
        )
      )}
    </>
  );
}

const styles = StyleSheet.create({ end: { textAlign: 'center', paddingVertical: 16 } });
