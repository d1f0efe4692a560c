import { QText, type QTextProps } from '../QText';
import { DIM_OPACITY } from './Dimmed';

/** The text of a value that is not there. */
export const LIVE_VALUE_NONE = '—';

export interface LiveValueProps extends Omit<QTextProps, 'children'> {
  value: string | number | null | undefined;
  /** False: the value is held from before, and drawn dimmed. */
  live: boolean;
}

export function LiveValue({ value, live, style, ...text }: LiveValueProps) {
  const isNone = value === undefined || value === null || value === '' || Number.isNaN(value);
  const isHeld = !live && !isNone;
  return (
    <QText
      {...text}
      aria-disabled={isHeld || undefined}
      style={[style, isHeld && { opacity: DIM_OPACITY }]}
    >
      {isNone ? LIVE_VALUE_NONE : value}
    </QText>
  );
}
