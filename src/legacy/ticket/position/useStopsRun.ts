import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { currentIntentSessionGeneration, sessionWatch } from '@/core/intentSession';
import type { StopsChange } from '@/positions/sheets/stops/changeStops';
import { useStopsChange } from '@/positions/sheets/stops/useStopsChange';
import { tapName } from '@/trade/toast/sayAbout';
import { useAction } from '@/ui/controls/useAction';
import { useIsOpen } from '@/ui/sheets/useIsOpen';
import { sheetTaps } from '../sheetTaps';

interface Question {
  liquidationPx: number;
  answer: (isMeant: boolean) => void;
}

interface Trouble {
  text: string;
  onRead: () => void;
}

/** Changes stops, and asks and tells in the place of whoever uses it, as long as that is there. */
export function useStopsRun(isSheetOpen: () => boolean) {
  // Another tab of the sheet may have taken the place.
  const isHere = useIsOpen(true);
  const isOpen = () => isHere() && isSheetOpen();
  const { t } = useTranslation('qel');
  const { walletAddress: wallet, subject } = useAuth();
  const change = useStopsChange();
  const [question, setQuestion] = useState<Question | null>(null);
  const [trouble, setTrouble] = useState<Trouble | null>(null);
  // Whoever goes on to something else has answered, and has read it.
  useEffect(() => () => question?.answer(false), [question]);
  useEffect(() => () => trouble?.onRead(), [trouble]);

  async function confirmInPlace(liquidationPx: number) {
    const isSameUser = sessionWatch();
    const isMeant = await new Promise<boolean>((answer) => setQuestion({ liquidationPx, answer }));
    setQuestion(null);
    if (!isMeant || !isSameUser()) return null;
    return { wallet, subject, generation: currentIntentSessionGeneration() };
  }

  const refuse = (text: string) => setTrouble({ text, onRead: () => {} });
  const { run, busy } = useAction(async (asked: StopsChange) => {
    setTrouble(null);
    const tellElsewhere = (text: string) =>
      sheetTaps.tell(text, tapName(t('tpsl.title'), asked.position.symbol));
    let isToldHere = false;
    const refusal = await change(asked, {
      onSend: () => {},
      onChanged() {
        isToldHere = isOpen();
        if (!isToldHere) tellElsewhere(t('manage.tpslUpdated'));
      },
      confirmBeyondLiq: (px) => (isOpen() ? confirmInPlace(px) : undefined),
      onTrouble: (text) =>
        isOpen() ? new Promise((onRead) => setTrouble({ text, onRead })) : undefined,
    });
    if (refusal) (isOpen() ? refuse : tellElsewhere)(refusal);
    return isToldHere;
  });

  return {
    /** True once all is as it was asked for, and is still to be told here. */
    run: async (asked: StopsChange) => (await run(asked)) === true,
    busy: busy && question === null,
    /** The price that a stop lies beyond: is it meant? */
    question,
    trouble: trouble?.text ?? null,
    refuse,
    /** What it was about has changed. */
    clear() {
      setQuestion(null);
      setTrouble(null);
    },
  };
}
