import { Text } from '../Text';

/** The time that the figures beside it are of. */
export function AsOf({ time, prefix = 'as of' }: { time: string; prefix?: string }) {
  const line = `${prefix} ${time}`;
  return (
    <Text variant="monoCaption" aria-label={line}>
      {line}
    </Text>
  );
}
