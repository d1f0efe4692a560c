import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';

interface ErrorStateProps {
  message?: string;
  onRetry?: () => void;
}

export function ErrorState({
  message = "Data didn't load — try again.",
  onRetry,
}: ErrorStateProps) {
  return (
    <Card>
      <Text>{message}</Text>
      {onRetry && <Button variant="ghost" title="Try again" onPress={onRetry} />}
    </Card>
  );
}
