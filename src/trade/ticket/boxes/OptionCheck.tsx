import { useState } from 'react';
import type { ExplainedTopic } from '@/i18n/keyFamilies';
import { QCheck, type QCheckProps } from '@/ui/controls/QCheck';
import { OptionExplainer } from './OptionExplainer';

interface OptionCheckProps extends Omit<QCheckProps, 'onLabelPress'> {
  topic: ExplainedTopic;
}

/** An option of the ticket. A tap on its name tells what it does. */
export function OptionCheck({ topic, ...check }: OptionCheckProps) {
  const [isExplaining, setIsExplaining] = useState(false);
  return (
    <>
      <QCheck {...check} onLabelPress={() => setIsExplaining(true)} />
      <OptionExplainer topic={topic} open={isExplaining} onClose={() => setIsExplaining(false)} />
    </>
  );
}
