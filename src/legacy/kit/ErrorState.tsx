import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { useAction } from '@/ui/controls/useAction';
import { Text } from '@/ui/Text';

interface ErrorStateProps {
  message?: string;
  /** The button waits for what it gives. */
  onRetry?: () => unknown;
}

export function ErrorState({
  message = "Data didn't load — try again.",
  onRetry,
}: ErrorStateProps) {
  const { run, busy } = useAction(async () => void (await onRetry?.()));
  return (
    <Card>
      <Text>{message}</Text>
      {onRetry && (
        <Button variant="ghost" title="Try again" loading={busy} onPress={() => void run()} />
      )}
    </Card>
  );
}
