import { useTranslation } from 'react-i18next';
import { explainBodyKey, explainTitleKey, type ExplainedTopic } from '@/i18n/keyFamilies';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';

interface OptionExplainerProps {
  topic: ExplainedTopic;
  open: boolean;
  onClose: () => void;
}

/** Tells what an option of the ticket does. */
export function OptionExplainer({ topic, ...sheet }: OptionExplainerProps) {
  const { t } = useTranslation('qel');
  return (
    <ExplainerSheet {...sheet} title={t(explainTitleKey(topic))} body={t(explainBodyKey(topic))} />
  );
}
