import { useTranslation } from 'react-i18next';
import { InputBox } from '@/ui/controls/InputBox';
import { WithProblem } from '@/ui/figures/ProblemLine';
import type { BoxProblems } from '../ticketBoxes';
import type { TicketState } from '../ticketState';

interface TpslBoxesProps extends Pick<TicketState, 'tp' | 'sl'> {
  problems: Pick<BoxProblems, 'tp' | 'sl'>;
  onType: (box: 'tp' | 'sl', text: string) => void;
}

const BOXES = [
  { box: 'tp', placeholder: 'tpsl.tpTrigger' },
  { box: 'sl', placeholder: 'tpsl.slTrigger' },
] as const;

/** The trigger prices of the take profit and the stop loss that go with an order. */
export function TpslBoxes({ problems, onType, ...texts }: TpslBoxesProps) {
  const { t } = useTranslation('qel');
  return BOXES.map(({ box, placeholder }) => (
    <WithProblem key={box} problem={problems[box]}>
      <InputBox
        value={texts[box]}
        onChangeText={(text) => onType(box, text)}
        placeholder={t(placeholder)}
        unit="USDC"
        invalid={problems[box] !== undefined}
      />
    </WithProblem>
  ));
}
