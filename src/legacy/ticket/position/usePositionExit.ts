import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import type { CloseEnding } from '@/positions/exits/closePosition';
import { useClosing } from '@/positions/exits/useClosing';
import type { Say } from '@/trade/toast/createTerminalToast';
import { useAction } from '@/ui/controls/useAction';
import { sheetTaps } from '../sheetTaps';
import type { ManageMode } from './ManageFrame';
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
  /** The tab that is open. */
  mode: ManageMode;
  closing: ReturnType<typeof useManagedPosition>['closing'];
  isOpen: () => boolean;
  onDone: (receipt: ExitReceipt) => void;
}

export type PositionExit = ReturnType<typeof usePositionExit>;

/** Ways out of the position of a sheet, which tells itself how it went for as long as it is there. */
export function usePositionExit({ position, mode, closing, isOpen, onDone }: PositionExitOptions) {
  const { t } = useTranslation('qel');
  const isLive = useAuth().mode === 'privy';
  const [trouble, setTrouble] = useState<{ text: string; of: ManageMode } | null>(null);
  const refuse = (text: string | null) => setTrouble(text === null ? null : { text, of: mode });
  const say: Say = (_kind, text, about) => {
    if (!isOpen()) sheetTaps.tell(text, about);
  };
  const { closeOne } = useClosing({ ...closing, say });

  const { run, busy } = useAction(async ({ share, limitPx }: ExitWish) => {
    if (!position) return;
    if (position.isFixture) return refuse(t('manage.fixtureDisabled'));
    refuse(null);
    const { row, figures } = position;
    const { side, size, mark, entry, leverage } = figures;
    const ending = await closeOne({
      position: { id: row.id, symbol: row.symbol, side, size, mark, entry, leverage },
      part: share >= 1 ? null : size * share,
      limitPx,
    });
    if (!ending) return;
    if ('failure' in ending) refuse(ending.failure);
    else onDone({ result: ending.result, askedPct: share * 100 });
  });

  return {
    isLive,
    busy,
    /** In another tab it would seem to be about that. */
    trouble: trouble && (trouble.of === mode ? '' : `${t('manage.close')} · `) + trouble.text,
    refuse,
    close: (wish: ExitWish) => void run(wish),
  };
}
