/*
 * Shows one surface in the given phase: the slot with its skeleton and other states, and the real
 * content. The content is drawn in every phase, in its own place when hasContent accepts the phase
 * and otherwise under a caption for comparison. That way its height can always be measured and set
 * beside that of the slot in the note, where the test expects three equal numbers.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dimmed } from '@/ui/loading/Dimmed';
import { FadeIn } from '@/ui/loading/FadeIn';
import { hasContent, type LoadPhase } from '@/ui/loading/loadPhase';
import { ReloadScope } from '@/ui/loading/ReloadScope';
import { StateSlot } from '@/ui/loading/StateSlot';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { Block } from './Block';
import { doNothing } from './samples';
import { useMeasuredHeight } from './useMeasuredHeight';

export interface SurfaceProps {
  id: string;
  title: string;
  /**
   * In points; the skeleton and the children must both be exactly this high.
   */
  slotHeight: number;
  emptyLine: string;
  /**
   * Without it, the empty state gets neither a label nor a handler.
   */
  emptyAction?: string;
  skeleton: ReactNode;
  /** What the skeleton stands for. */
  children: ReactNode;
}

/**
 * The entries of SURFACES know no phase; the page adds these two when it draws them.
 */
interface ShownSurfaceProps extends SurfaceProps {
  phase: LoadPhase;
  retrying: boolean;
}

/** A load's place in one phase beside its real content, with the heights of both. */
export function Surface({
  id,
  title,
  slotHeight,
  emptyLine,
  emptyAction,
  skeleton,
  children,
  phase,
  retrying,
}: ShownSurfaceProps) {
  // The note shows a dash for a height that is not known yet.
  const [placeHeight, measurePlace] = useMeasuredHeight();
  const [realHeight, measureReal] = useMeasuredHeight();
  const isThere = hasContent(phase);
  // One element serves both branches below. It is measured on its own wrapper, so the caption and
  // border of the comparison are not counted.
  const real = <View onLayout={measureReal}>{children}</View>;

  // The strip slot stays outside the measured view, so its height does not enter the note.
  return (
    <Block
      id={id}
      title={title}
      note={{
        id: 'heights',
        text: `slot ${slotHeight} pt · measured ${placeHeight ?? '—'} · real ${realHeight ?? '—'}`,
      }}
    >
      <StateSlot variant="strip" phase={phase} />
      <View onLayout={measurePlace}>
        <ReloadScope>
          <StateSlot
            phase={phase}
            minHeight={slotHeight}
            onRetry={doNothing}
            retrying={retrying}
            empty={{
              line: emptyLine,
              actionLabel: emptyAction,
              onAction: emptyAction ? doNothing : undefined,
            }}
          >
            {skeleton}
          </StateSlot>
        </ReloadScope>
      </View>
      {isThere ? (
        <FadeIn>
          <Dimmed on={phase === 'stale'}>{real}</Dimmed>
        </FadeIn>
      ) : (
        <View style={styles.comparison}>
          <QText size={11} color={qel.muted} style={styles.caption}>
            the real thing, for comparison
          </QText>
          {real}
        </View>
      )}
    </Block>
  );
}

const styles = StyleSheet.create({
  comparison: { marginTop: 8, borderTopWidth: 1, borderTopColor: qel.line },
  caption: { paddingHorizontal: 16, paddingVertical: 6 },
});
