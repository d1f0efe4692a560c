import type { QuoteRequest, ServerQuote } from '@contract/backend';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { VorloApiError } from '@/core/backend/api';
import { useQuote } from '@/execution/order/paperOrders';
import { userMessage } from '@/i18n/userMessage';
import { hlCoin } from '@/lib/venueCoin';
import { useLiveMarkSelect } from '@/venue/prices/useLiveMarks';

interface HeldQuote {
  /** What the ticket said when it was asked for, and the market. */
  about: string;
  price: number;
  answer: ServerQuote;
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
/** A quote that failed, or is old at once, is asked for again: without one there is no order. */
const AGAIN_MS = 5000;
/** The share by which the live mark may leave a quote. The ticket's own price may lag behind. */
const MOST_OFF = 0.03;

/** What the backend would let the ticket fill at. */
export function useTicketQuote({ about, request, price }: QuoteOptions) {
  const { t } = useTranslation('qel');
  const { mutateAsync: quote } = useQuote();
  const [held, setHeld] = useState<HeldQuote | null>(null);
  const [failure, setFailure] = useState<{ about: string; text: string } | null>(null);
  const isAsked = request !== null;
  const quotedPx = Number(held?.answer.entryPrice);
  const isOff = useLiveMarkSelect(
    hlCoin(request?.symbol),
    (mark) => mark !== undefined && Math.abs(mark / quotedPx - 1) > MOST_OFF,
  );
  const isCurrent = held?.about === about && held.price === price && !isOff;

  const ask = useEffectEvent(async (isLatest: () => boolean) => {
    try {
      const answer = await quote(request!);
      if (!(Number(answer.entryPrice) > 0)) throw new Error('A quote without a price');
      if (isLatest()) setHeld({ about, price, answer });
    } catch (error) {
      // Only the backend has words for the user.
      const refusal = error instanceof VorloApiError ? error : null;
      const text = userMessage(refusal, t, 'Could not price that trade.');
      if (isLatest()) setFailure({ about, text });
    }
  });
  useEffect(() => {
    if (!isAsked || isCurrent) return undefined;
    let isLatest = true;
    let timer: ReturnType<typeof setTimeout>;
    const askIn = (waitMs: number) => {
      timer = setTimeout(async () => {
        await ask(() => isLatest);
        if (isLatest) askIn(AGAIN_MS);
      }, waitMs);
    };
    askIn(SETTLED_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
    };
  }, [about, isAsked, price, isCurrent]);

  const current = isAsked && held?.about === about ? held.answer : null;
  return { quote: current, failure: !current && failure?.about === about ? failure.text : null };
}
