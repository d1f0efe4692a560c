import { useTranslation } from 'react-i18next';
import type { Translate } from '@/i18n/keys';
import { splitSymbol } from '@/lib/priceFormat';
import { ExplainerSheet } from '@/ui/sheets/ExplainerSheet';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';

/** A figure of a closed position that is explained. */
export interface PositionTip {
  figure: 'realizedPnl' | 'roi' | 'avgEntry' | 'maxOi';
  /** The venue's name of it. */
  coin: string;
}

interface PositionTipSheetProps {
  /** Null: closed. */
  tip: PositionTip | null;
  onClose: () => void;
}

export function PositionTipSheet({ tip, onClose }: PositionTipSheetProps) {
  const { t } = useTranslation('qel');
  const { target, open } = useHeldSheetTarget(tip);
  const texts = target ? textsOf(target, t) : { title: '', body: '' };
  return <ExplainerSheet {...texts} open={open} onClose={onClose} />;
}

function textsOf({ figure, coin }: PositionTip, t: Translate): { title: string; body: string } {
  switch (figure) {
    case 'realizedPnl':
      return { title: t('qel:trades.realizedPnlUsdc'), body: t('qel:trades.tipRealizedPnl') };
    case 'roi':
      return { title: t('qel:trades.roi'), body: t('qel:trades.tipRoi') };
    case 'avgEntry':
      return { title: t('qel:trades.avgEntryPrice'), body: t('qel:trades.tipAvgEntryPrice') };
    case 'maxOi': {
      const { base } = splitSymbol(coin);
      const body = t('qel:trades.tipMaxOi', { coin: base });
      return { title: t('qel:trades.maxOi', { coin: base }), body };
    }
  }
}
