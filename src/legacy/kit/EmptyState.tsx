import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';

interface EmptyStateProps {
  title: string;
  body: string;
  /** Leads on from here. The button needs both. */
  actionLabel?: string;
  onAction?: () => void;
}

export function EmptyState({ title, body, actionLabel, onAction }: EmptyStateProps) {
  return (
    <Card>
      <Text variant="heading">{title}</Text>
      <Text color={colors.text.secondary}>{body}</Text>
      {actionLabel && onAction && <Button variant="ghost" title={actionLabel} onPress={onAction} />}
    </Card>
  );
}
