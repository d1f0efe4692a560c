import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import type { CloseEnding } from '@/positions/exits/closePosition';
import { useClosing } from '@/positions/exits/useClosing';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';
import type { ManagedPosition, useManagedPosition } from './useManagedPosition';

export interface ExitWish {
  /** Of the position, up to 1. */
  share: number;
  /** Null: at market. */
  limitPx: number | null;
}

/** What has become of it. */
export interface ExitReceipt {
  result: Extract<CloseEnding, { result: unknown }>['result'];
  /** What was asked for, in percent. */
  askedPct: number;
}

interface PositionExitOptions {
  position: ManagedPosition | null;
  closing: ReturnType<typeof useManagedPosition>['closing'];
  isOpen: () => boolean;
  onDone: (receipt: ExitReceipt) => void;
}

export type PositionExit = ReturnType<typeof usePositionExit>;

/** Ways out of the position of a sheet, which tells itself how it went for as long as it is there. */
export function usePositionExit({ position, closing, isOpen, onDone }: PositionExitOptions) {
  const { t } = useTranslation('qel');
  const isLive = useAuth().mode === 'privy';
  const [trouble, setTrouble] = useState<string | null>(null);
  const say: Say = (_kind, text) => {
    if (!isOpen()) useToast.getState().show(text, { placement: 'top' });
  };
  const { closeOne } = useClosing({ ...closing, say });

  const { run, busy } = useAction(async ({ share, limitPx }: ExitWish) => {
    if (!position) return;
    if (position.isFixture) return setTrouble(t('manage.fixtureDisabled'));
    setTrouble(null);
    const { row, figures } = position;
    const { side, size, mark, entry, leverage } = figures;
    const ending = await closeOne({
      position: { id: row.id, symbol: row.symbol, side, size, mark, entry, leverage },
      part: share >= 1 ? null : size * share,
      limitPx,
    });
    if (!ending) return;
    if ('failure' in ending) setTrouble(ending.failure);
    else onDone({ result: ending.result, askedPct: share * 100 });
  });

  return { isLive, busy, trouble, refuse: setTrouble, close: (wish: ExitWish) => void run(wish) };
}
