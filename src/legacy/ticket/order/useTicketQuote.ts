import type { QuoteRequest, ServerQuote } from '@contract/backend';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useQuote } from '@/execution/order/paperOrders';
import { userMessage } from '@/i18n/userMessage';
import { clock } from '@/platform/clock';

export interface HeldQuote {
  /** What the ticket said when it was asked for. */
  about: string;
  answer: ServerQuote;
  /** Epoch milliseconds. */
  at: number;
}

interface QuoteOptions {
  /** Names all that the quote depends on: an answer counts for nothing else. */
  about: string;
  /** Null while there is nothing to ask for. */
  request: QuoteRequest | null;
  /** A market that has moved is asked again, and its last quote holds until then. */
  price: number;
}

/** Nobody is asked while somebody types. */
const SETTLED_MS = 500;

/** What the backend would let the ticket fill at. */
export function useTicketQuote({ about, request, price }: QuoteOptions) {
  const { t } = useTranslation('qel');
  const { mutateAsync: quote } = useQuote();
  const [held, setHeld] = useState<HeldQuote | null>(null);
  const [failure, setFailure] = useState<{ about: string; text: string } | null>(null);
  const isAsked = request !== null;

  const ask = useEffectEvent(async (isLatest: () => boolean) => {
    try {
      const answer = await quote(request!);
      if (isLatest()) setHeld({ about, answer, at: clock.now() });
    } catch (error) {
      const text = userMessage(error, t, 'Could not price that trade.');
      if (isLatest()) setFailure({ about, text });
    }
  });
  useEffect(() => {
    if (!isAsked) return undefined;
    let isLatest = true;
    const timer = setTimeout(() => void ask(() => isLatest), SETTLED_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [about, isAsked, price]);

  const current = isAsked && held?.about === about ? held : null;
  return { quote: current, failure: !current && failure?.about === about ? failure.text : null };
}
