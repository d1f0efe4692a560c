import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { clampPriceText } from '@/lib/priceFormat';
import { InputBox } from '@/ui/controls/InputBox';
import { WithProblem } from '@/ui/figures/ProblemLine';
import { ChoiceSheet } from '@/ui/sheets/ChoiceSheet';
import type { BoxProblems } from '../ticketBoxes';
import type { ChangeTicket, TicketState } from '../ticketState';

interface ConditionalBoxesProps extends Pick<TicketState, 'stop' | 'exec' | 'condLimit'> {
  szDecimals?: number;
  problems: BoxProblems;
  change: ChangeTicket;
}

const EXEC_LABEL_KEY = { market: 'orderForm.typeMarket', limit: 'orderForm.typeLimit' } as const;

/** When the order is to be sent, and as what. */
export function ConditionalBoxes({
  stop,
  exec,
  condLimit,
  szDecimals,
  problems,
  change,
}: ConditionalBoxesProps) {
  const { t } = useTranslation('qel');
  const [isChoosing, setIsChoosing] = useState(false);
  const execution = t(EXEC_LABEL_KEY[exec]);
  return (
    <View style={styles.boxes}>
      <WithProblem problem={problems.stop}>
        <InputBox
          value={stop}
          onChangeText={(text) =>
            change((ticket) => ({ ...ticket, stop: clampPriceText(text, szDecimals) }))
          }
          placeholder={t('orderForm.stopPlaceholder')}
          unit={t('orderForm.mark')}
          invalid={problems.stop !== undefined}
        />
      </WithProblem>
      <WithProblem problem={problems.condLimit}>
        <InputBox
          value={exec === 'limit' ? condLimit : ''}
          onChangeText={(text) =>
            change((ticket) => ({ ...ticket, condLimit: clampPriceText(text, szDecimals) }))
          }
          placeholder={exec === 'limit' ? t('orderForm.limitPlaceholder') : execution}
          editable={exec === 'limit'}
          unit={execution}
          unitAccessibilityLabel={t('orderForm.condExecution')}
          onUnitPress={() => setIsChoosing(true)}
          invalid={problems.condLimit !== undefined}
        />
      </WithProblem>
      <ChoiceSheet
        open={isChoosing}
        title={t('orderForm.condExecution')}
        choices={(['market', 'limit'] as const).map((id) => ({ id, label: t(EXEC_LABEL_KEY[id]) }))}
        current={exec}
        onSelect={(chosen) => change((ticket) => ({ ...ticket, exec: chosen }))}
        onClose={() => setIsChoosing(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ boxes: { gap: 8 } });
