import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { currentIntentSessionGeneration, sessionWatch } from '@/core/intentSession';
import type { StopsChange } from '@/positions/sheets/stops/changeStops';
import { useStopsChange } from '@/positions/sheets/stops/useStopsChange';
import { useAction } from '@/ui/controls/useAction';
import { useToast } from '@/ui/notices/toast';

interface Question {
  liquidationPx: number;
  answer: (isMeant: boolean) => void;
}

interface Trouble {
  text: string;
  onRead: () => void;
}

/** Changes stops, and asks and tells in the place of whoever uses it, as long as that is there. */
export function useStopsRun(isOpen: () => boolean) {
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
    let isChanged = false;
    const refusal = await change(asked, {
      onSend: () => {},
      onChanged() {
        isChanged = true;
        if (!isOpen()) useToast.getState().show(t('manage.tpslUpdated'), { placement: 'top' });
      },
      confirmBeyondLiq: (px) => (isOpen() ? confirmInPlace(px) : undefined),
      onTrouble: (text) =>
        isOpen() ? new Promise((onRead) => setTrouble({ text, onRead })) : undefined,
    });
    if (refusal) refuse(refusal);
    return isChanged;
  });

  return {
    /** True once all is as it was asked for. */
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
