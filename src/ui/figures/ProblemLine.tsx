import { useTranslation } from 'react-i18next';
import type { UserError } from '@/i18n/userError';
import { userMessage } from '@/i18n/userMessage';
import { QText } from '../QText';
import { qel } from '../tokens';

/** Under a box: why it is red. */
export function ProblemLine({ problem }: { problem: UserError | undefined }) {
  const { t } = useTranslation('qel');
  if (!problem) return null;
  return (
    <QText size={11} color={qel.down} role="alert">
      {userMessage(problem, t)}
    </QText>
  );
}
