import { heroTotal } from '@/portfolio/account/heroTotal';
import { useAccountLive } from '@/portfolio/account/useAccountLive';
import type { AccountSpot } from '@/portfolio/account/useAccountSpot';
import { fmtUsdc, HIDDEN_MONEY } from '@/portfolio/figureText';
import { FigureSlot } from '@/ui/loading/FigureSlot';
import type { LoadPhase } from '@/ui/loading/loadPhase';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import type { UnifiedMargin } from '@/venue/account/balances/useHlUnifiedMargin';

interface TotalValueProps {
  margin: UnifiedMargin;
  spot: AccountSpot;
  /** USDC that is lent; null while it is not known. */
  lent: number | null;
  /** It could not be read again. */
  isLentOld: boolean;
  phase: LoadPhase;
  hidden: boolean;
  unit?: string;
}

/** Characters that fit beside a button on a small phone. A browser makes no text smaller. */
const MOST_LARGE = 10;

/** Drawn again with every mark of an open position. */
export function TotalValue({
  margin,
  spot,
  lent,
  isLentOld,
  phase,
  hidden,
  unit,
}: TotalValueProps) {
  const live = useAccountLive(margin);
  const { total, held } = heroTotal({ ...live, held: live.held || isLentOld }, spot, lent);
  const text = hidden ? HIDDEN_MONEY : fmtUsdc(total);
  return (
    <FigureSlot phase={phase} size={30} testID="account-total">
      <QText
        size={text.length > MOST_LARGE ? 24 : 30}
        weight="semi"
        color={held && !hidden ? qel.sub : qel.text}
        numberOfLines={1}
        adjustsFontSizeToFit
      >
        {text}
        {unit && (
          <QText size={14} color={qel.sub}>
            {`  ${unit}`}
          </QText>
        )}
      </QText>
    </FigureSlot>
  );
}
