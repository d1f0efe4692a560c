import { QText, type QTextProps } from '../QText';
import { qel } from '../tokens';
import { splitAddressForHighlight } from './addressEnds';

export interface HighlightedAddressProps extends Pick<
  QTextProps,
  'size' | 'weight' | 'style' | 'accessible' | 'accessibilityLabel'
> {
  address: string;
}

/** An address whose two ends stand out, for comparing it by eye. */
export function HighlightedAddress({
  address,
  size,
  weight,
  style,
  ...text
}: HighlightedAddressProps) {
  const { head, mid, tail } = splitAddressForHighlight(address);
  const run = { size, weight, style };
  return (
    <QText {...run} {...text}>
      <QText {...run} color={qel.accent}>
        {head}
      </QText>
      {mid}
      <QText {...run} color={qel.accent}>
        {tail}
      </QText>
    </QText>
  );
}
